// The standard headers that nearly every file reads. The build compiles them once for all; each file still includes
// what it uses.
#include <algorithm>
#include <coroutine>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <tuple>
#include <typeinfo>
#include <vector>
