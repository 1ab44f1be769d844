#pragma once

// Compiled once for each program of tests.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Precompiled.h"
