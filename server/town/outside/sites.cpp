// What would be other people's servers. Each page says that it only stands in.
#include "town/frame/area.hpp"

namespace town {

namespace {

constexpr std::pair<const char*, const char*> sites[] = {
    {"site/", "ミルベクダルボラ\n\n手元のサーバーには、公式サイトがありません。\n"},
    {"site/contact/form.php", "お問い合わせ\n\n手元のサーバーは、お問い合わせを受け付けていません。\n"},
    {"site/community", "コミュニティ\n\n手元のサーバーには、コミュニティがありません。町の通信板へどうぞ。\n"},
    {"site/store", "ストア\n\n手元のサーバーには、ストアがありません。お気持ちだけ、いただきます。\n"},
};

const Area area([](Town& town) {
    for (auto [path, text] : sites) town.page(path, [text](auto&) { return text; });

    // Analytics: it answers, and keeps nothing.
    town.page("analytics/initialize", [](auto&) { return R"({"SessionID":1})"; });
    town.page("analytics/log", [](auto&) { return "{}"; });
});

} // namespace

} // namespace town
