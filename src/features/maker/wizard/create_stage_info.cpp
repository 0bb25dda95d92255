#include "features/maker/wizard/create_stage_info.hpp"
#include "net/api/numbers_object.hpp"
#include <fmt/format.h>
#include <fmt/ranges.h>

CreateStageInfo::CreateStageInfo(Ref<API_maker_getEditInfo::result> stage)
    : StageId(stage->STAGE_CODE), Title(stage->TITLE), FieldEffect(stage->FIELD_EFFECT_DIV),
      FieldTurn(stage->LIMIT_TURN_DIV), ItemPercent(stage->FIELD_ITEM_DROP_RATE_DIV),
      Thought(stage->ENEMY_PLAYER_THINK_DIV), ThinkDepth(stage->ENEMY_PLAYER_THINK_RANK_DIV),
      Guardian(stage->GUARDIAN_DIV), EditInfo(stage) {
    for (auto& back : stage->backgroundList)
        if (back->SELECTED_FLG == 1) BackGroudId = back->BACKGROUND_CODE;
    for (auto& tag : stage->tagList)
        if (tag->SELECTED_FLG == 1) TagIconList.push_back(tag->TAG_CODE);
    for (auto& item : stage->fieldDropItemList)
        if (item->SELECTED_FLG == 1) ItemIdList.push_back(item->ITEM_CODE);
    for (auto& unit : stage->enemyDeckList) {
        UnitIdList.push_back(unit->ITEM_CODE);
        Election.emplace(unit->POSITION_CODE, unit->ITEM_CODE);
    }
}

APIParameters CreateStageInfo::SaveForm() const {
    // The field by rising panels, then the bench from its first place on.
    const auto field = Election.lower_bound(0);
    std::vector<std::pair<int, int>> places(field, Election.end());
    places.insert(places.end(), std::reverse_iterator(field), Election.rend());

    return {{"stage_code", StageId},
            {"title", Title},
            {"background_code", BackGroudId},
            {"field_effect_div", FieldEffect},
            {"limit_turn_div", FieldTurn},
            {"field_item_drop_rate_div", ItemPercent},
            {"enemy_player_think_div", Thought},
            {"enemy_player_think_rank_div", ThinkDepth},
            {"guardian_div", Guardian},
            {"tag_codes", fmt::format("[{}]", fmt::join(TagIconList, ","))},
            {"field_drop_items", fmt::format("[{}]", fmt::join(ItemIdList, ","))},
            {"enemy_unit_positions", numbersObject(places)}};
}
