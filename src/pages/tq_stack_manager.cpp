#include "pages/tq_stack_manager.hpp"

COMPONENT(TQStackManager)
