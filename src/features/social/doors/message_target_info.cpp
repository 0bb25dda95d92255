/*
 * Turns a board's kind into its display name through a table, and joins that to the target's own
 * name to make the board's title.
 */
#include "features/social/doors/message_target_info.hpp"
#include "core/word_list.hpp"

// The position is the number of the `MessageTargetCodeDiv` value, so the order must follow that
// enum.
static const char* const TargetDivNameDic[] = {WORD_LIST::MESSAGE_UI_COMMUNICATION_BOARD,
                                               WORD_LIST::MESSAGE_UI_EVALUATION_BOARD,
                                               WORD_LIST::MESSAGE_UI_COMMUNICATION_BOARD,
                                               WORD_LIST::MESSAGE_UI_RECRUITMENT_BOARD,
                                               WORD_LIST::MESSAGE_UI_CIRCLE,
                                               WORD_LIST::MESSAGE_UI_CIRCLE,
                                               WORD_LIST::MESSAGE_UI_CAPTURE_BOARD,
                                               WORD_LIST::MESSAGE_UI_COMMUNICATION_BOARD,
                                               WORD_LIST::MESSAGE_UI_CIRCLE,
                                               WORD_LIST::MESSAGE_UI_EVALUATION_BOARD};

std::string MessageTargetInfo::TargetDivName() const {
    // Made unsigned, a negative kind becomes huge and fails the same range check: 9 is the last
    // with a text, 10 gives "".
    const auto kind = std::size_t(TargetCodeDiv);
    return kind < std::size(TargetDivNameDic) ? TargetDivNameDic[kind] : "";
}

std::string MessageTargetInfo::BBSName() const {
    const std::string kind = TargetDivName();
    return kind.empty() ? TargetName : TargetName + WORD_LIST::MESSAGE_UI_TO + kind;
}
