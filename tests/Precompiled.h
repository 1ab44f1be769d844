#pragma once

// Compiled once for all tests.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Precompiled.h"
