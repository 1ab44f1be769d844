#pragma once

// Compiled once for each program of tests; those of the game add game/Precompiled.h.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Precompiled.h"
