#pragma once

/// Headers that nearly every source needs, compiled only once. A change to one of them rebuilds the whole game. Sources
/// that include "protocol/messages.h" get that header precompiled as well.

#include <algorithm>
#include <any>
#include <array>
#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <boost/json.hpp>
#include <boost/smart_ptr/local_shared_ptr.hpp>
#include <boost/smart_ptr/make_local_shared.hpp>
#include <charconv>
#include <cmath>
#include <coroutine>
#include <cstdint>
#include <deque>
#include <filesystem>
#include <functional>
#include <iterator>
#include <limits>
#include <map>
#include <memory>
#include <mutex>
#include <numeric>
#include <optional>
#include <ranges>
#include <set>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <thread>
#include <unordered_map>
#include <utility>
#include <variant>
#include <vector>

#include "engine/base/describe.h"
#include "engine/base/event.h"
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/math.h"
#include "engine/base/ordered_map.h"
#include "engine/base/random.h"
#include "engine/base/ref.h"
#include "engine/scene/clock.h"
#include "engine/scene/component.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
