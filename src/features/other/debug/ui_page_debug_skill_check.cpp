#include "app/app_data_parsers.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "ui/debug_page.hpp"
#include "ui/lists/ui_list_view.hpp"
#include <fmt/ranges.h>

/// Lists the skills of the local database. A tap tells what one says, when it acts, and its effects' rows.
class UIPageDebug_SKillCheck : public DebugPage {
public:
    static void describe(Describe<UIPageDebug_SKillCheck> d) {
        d.field("_list", &UIPageDebug_SKillCheck::_list).field("_detail", &UIPageDebug_SKillCheck::_detail);
    }

protected:
    Routine setUp() override {
        List<std::string> lines;
        for (auto& skill : DataParser_TestSkillMaster::Instance().ParseList())
            lines.add() = fmt::format("{} {}", skill->_id, skill->_skill_name);
        _list->Show(lines);
        co_await _list->Shown();
    }

    void UIButtonClicked(UIButton& button) override {
        const auto line = itemOf<std::string>(button);
        if (!line) return Close();
        show(*DataParser_TestSkillMaster::Instance().Parse("ID", line->substr(0, line->find(' ')), 0));
    }

private:
    void show(const ParsedInfo_TestSkillMaster& skill) {
        std::string text =
            fmt::format("{}\n{}\nDIV {}  TIMING {}  CHARGE {}  TARGET {}", skill._skill_name, skill._skill_detail,
                        skill._skill_div, skill._timing_div, skill._charge_count, skill._target_code);
        for (int id : skill._skill_effect)
            if (const auto effect = DataParser_TestSkillEffectMaster::Instance().Parse("ID", std::to_string(id), 0))
                text += fmt::format("\nEFFECT {}: DIV {}  PARAM {}", id, effect->_skill_effect_div,
                                    fmt::join(effect->_param, ","));
        _detail->setText(text);
    }

    Handle<UIListView> _list;
    Handle<UILabel> _detail;
};
COMPONENT(UIPageDebug_SKillCheck)
