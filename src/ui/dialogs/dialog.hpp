#pragma once
#include "pages/tq_ui_content_base.hpp"

/// Opens a dialog over this page and the navigation, as soon as the page is free, and goes on when it has gone and the
/// page is free again. What it answered stands in its sender. False: it never came.
///
///     auto choice = std::make_shared<UIPageSortDialog::Sender>(_sort);
///     if (co_await dialog(this, UIPageSortDialog::RES_ID, choice)) sortBy(choice->sort);
Task<bool> dialog(Handle<TQUIContentBase> page, std::string resID, Ref<TQUIContentBase::SenderBase> sender = {});

/// Opens one now, or else writes this line to the log.
bool openDialogOrLog(TQUIContentManager&, std::string resID, Ref<TQUIContentBase::SenderBase>, const std::string& line);
