#include "core/tq_debugger.hpp"

COMPONENT(TQDebugger)

void TQDebugger::describe(Describe<TQDebugger> d) {
    d.field("isDisplayFPS", &TQDebugger::isDisplayFPS)
        .field("isDisplayExcuteButton", &TQDebugger::isDisplayExcuteButton)
        .field("isDisplayNormalLog", &TQDebugger::isDisplayNormalLog)
        .field("isDisplayWarningLog", &TQDebugger::isDisplayWarningLog)
        .field("isDisplayErrorLog", &TQDebugger::isDisplayErrorLog)
        .field("isDisplayExceptionLog", &TQDebugger::isDisplayExceptionLog)
        .field("BindLogMode", &TQDebugger::BindLogMode)
        .field("WWWLogMode", &TQDebugger::WWWLogMode);
}
