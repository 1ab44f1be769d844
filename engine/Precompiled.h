#pragma once

// What nearly every file of the game includes, compiled once. A change to any of these rebuilds everything, so only
// headers that rarely change belong here. Sources still include what they use.

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <numeric>
#include <optional>
#include <ranges>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Tasks.h"
#include "engine/scene/Component.h"
#include "engine/scene/DataAsset.h"
#include "engine/scene/Enum.h"
#include "engine/scene/Event.h"
#include "engine/scene/Held.h"
#include "engine/scene/Template.h"
