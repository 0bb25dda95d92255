#pragma once
#include "core/records/user.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include <array>

class UIObject_MyPageMenuCellBase;

/// The home menu: a strip without end of seven cells, one of them in the middle. A cell opens into the head of the page
/// that it leads to, and that page drives it:
///
///     menu->OpenCell(type);
///     co_await menu->OnOpenCellObservable().first();
class UIObject_MyPageMenuView : public TQCustomBehaviour {
public:
    enum class MENU_CELL_TYPE { NONE, EXPEDITION, HEROES, PVP, INTRASQUAD, SHOP, WATCHING, STAGE_MAKER };
    using Cell = Handle<UIObject_MyPageMenuCellBase>;

    static void describe(Describe<UIObject_MyPageMenuView>);

    /// Hands each cell its record.
    void SetMenuInfo(const API_user_mainPage::menuInfo&);

    /// In the order of the dots.
    std::array<Cell, 7> CellList() const;
    /// None for `NONE`.
    Cell GetCellFromType(MENU_CELL_TYPE) const;
    /// Brings this one to the middle, and keeps it there.
    void SetPickUpCell(MENU_CELL_TYPE);

    /// Throws while one is open. It begins when the one before has closed.
    void OpenCell(MENU_CELL_TYPE);
    /// Throws when none is open.
    void CloseOpenningCell();
    bool IsOpen() const { return openingCellType != MENU_CELL_TYPE::NONE; }
    /// Told each time that a cell has opened, or closed.
    Observable<engine::Unit> OnOpenCellObservable() const { return _opened; }
    Observable<engine::Unit> OnCloseCellObservable() const { return _closed; }

protected:
    void onStart() override;
    void onUpdate() override;

private:
    void showCentered();
    Routine open(Cell, engine::Running before);
    Routine close(Cell, engine::Running before);
    Routine moveCopy(Cell to, double time, bool faceComes);
    void showOthers(Cell opened, bool shown);

    Cell expeditionCell, heroesCell, pvpMenuCell, intrasquadGameCell, shopCell, watchingGameCell, stageMakerCell;
    Cell animationTargetSampleCell;
    Handle<UIWrapContent> parentWrapContent;
    Handle<UICenterOnChild> centerOnChild;
    Handle<UIPanel> parentPanel, copyPanel;
    Handle<UIScrollView> scrollRoot;
    Handle<Object> pageMarkGrid;                   ///< holds a dot for each cell
    std::vector<Handle<Object>> disableTargetList; ///< hidden while a cell is open

    MENU_CELL_TYPE openingCellType = MENU_CELL_TYPE::NONE;
    Cell animatingCell; ///< the copy that stands in for the open one
    engine::Running _transition;
    Subject<> _opened, _closed;
};
