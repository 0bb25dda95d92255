// Nothing uses it yet.
#pragma once
#include "core/tq_manager_base.hpp"

/// What a console on the screen is to show. A developer's scene sets it, and his console reads it.
class TQDebugger : public TQManagerBase<TQDebugger> {
public:
    enum class LOG_MODE { NONE, CONSOLE_AND_LOG_FILE, LOG_FILE_ONLY };
    static void describe(Describe<TQDebugger>);

    bool isDisplayFPS = true, isDisplayExcuteButton = true;
    bool isDisplayNormalLog = true, isDisplayWarningLog = true, isDisplayErrorLog = true, isDisplayExceptionLog = true;
    LOG_MODE BindLogMode = LOG_MODE::LOG_FILE_ONLY; ///< of answers as they are bound to records
    LOG_MODE WWWLogMode = LOG_MODE::LOG_FILE_ONLY;  ///< of calls to the server
};
