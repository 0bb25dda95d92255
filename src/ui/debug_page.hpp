#pragma once
#include "pages/tq_ui_page_base.hpp"

/// A page for developers. It doesn't open in production, whoever asks for it.
class DebugPage : public TQUIPageBase {
public:
    /// Throws in production.
    static void Allow();

protected:
    Routine UIInit() final;
    virtual Routine setUp();
};
