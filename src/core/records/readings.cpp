#include "core/records/readings.hpp"

template <class T> static void unshare(List<T>& list) {
    List<T> own;
    own.items() = list.items();
    list = own;
}
template <class T> static void unshare(Ref<T>& record) {
    if (record) record = std::make_shared<T>(*record);
}

Ref<API_common::charaInfo> API_common::Clone(const charaInfo& unit) {
    auto copy = std::make_shared<charaInfo>(unit);
    unshare(copy->GUARDIAN_INFO);
    unshare(copy->SKILL_INFO), unshare(copy->LEVEL_UP_INFO), unshare(copy->SKIN_LIST);
    return copy;
}

Ref<API_common::getUnitResult> API_common::Clone(const getUnitResult& obtained) {
    auto copy = std::make_shared<getUnitResult>(obtained);
    if (copy->charaInfo) copy->charaInfo = Clone(*copy->charaInfo);
    unshare(copy->SKIN_INFO);
    return copy;
}

Text withLineBreaks(Text text) {
    for (std::size_t at = 0; (at = text.find("\\n", at)) != text.npos; ++at) text.replace(at, 2, "\n");
    return text;
}
