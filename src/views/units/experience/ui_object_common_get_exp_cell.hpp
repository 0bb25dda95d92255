#pragma once
#include "core/records/battle.hpp"
#include "core/widgets.hpp"
#include "ui/lists/list_cell.hpp"
#include "views/units/ui_common_object_servant_detail_levelup_gauge.hpp"

class UICommonObject_CharacterThumbnail;

/// What a battle has brought one servant.
struct UnitExpGain {
    Ref<API_battle_addUnitExp::unitResultInfo> result;
    bool isPlayed = false; ///< a cell that comes into sight shows the end of it
};

class UIObjectCommon_GetExpCell : public ListCell<UnitExpGain> {
public:
    static void describe(Describe<UIObjectCommon_GetExpCell>);

    /// Counts the gain up, and then fills the gauge.
    void startLevelupEffect() { _playing.anew()->run(play()); }
    bool IsAnimationEnabled() const { return _gauge->IsAnimation(); }

private:
    using Gauge = UICommonObject_ServantDetailLevelupGauge;

    void Show(UnitExpGain&) override;
    Routine play();
    void showReading(const Gauge::Reading&, bool levelUp);
    void showBonus(int exp);
    void showStatus();

    Handle<UICommonObject_CharacterThumbnail> _thumbnail;
    Handle<Gauge> _gauge;
    Handle<Object> _levelInfoView, _maxLevelView, _levelUpEffect;
    Handle<UILabel> _levelLabel, _nextLabel, _totalBonusLabel, _statusLabel;
    Handle<UISprite> _statusSprite;
    Scope _playing{this};
};
