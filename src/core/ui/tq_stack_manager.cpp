#include "core/ui/tq_stack_manager.hpp"

COMPONENT(TQStackManager)
