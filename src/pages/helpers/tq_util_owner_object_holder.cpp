/*
 * Registers the component, whose code is all inline in its header.
 */
#include "pages/helpers/tq_util_owner_object_holder.hpp"

COMPONENT(TQUtil_OwnerObjectHolder)
