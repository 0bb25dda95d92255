#include "views/arrival/ui_page_common_chara_mix.hpp"
#include "pages/tq_ui_content_manager.hpp"

using Page = UIPageCommon_CharaMix;

static Ref<Page::Sender> senderOf(CharaMixScreenPattern pattern) {
    auto sender = std::make_shared<Page::Sender>();
    sender->Pattern = pattern;
    return sender;
}

bool Page::OpenMovie(TQUIContentManager& pages, CharaMixScreenPattern pattern, bool isStack) {
    return pages.PageOpen(RES_ID, {.stack = isStack, .sender = senderOf(pattern)});
}

bool Page::SwapMovie(TQUIContentManager& pages, CharaMixScreenPattern pattern) {
    return pages.SwapPage(RES_ID, {.sender = senderOf(pattern)});
}
