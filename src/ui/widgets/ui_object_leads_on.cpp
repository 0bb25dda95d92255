#include "ui/widgets/ui_object_leads_on.hpp"

COMPONENT(UIObject_LeadsOn)
