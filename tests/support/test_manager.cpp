#include "support/test_manager.hpp"

using TestedManager = Tested<TQUIContentManager>;
using TestedOverFrameManager = Tested<TQUIOverFrameManager>;
COMPONENT(TestedManager)
COMPONENT(TestedOverFrameManager)
