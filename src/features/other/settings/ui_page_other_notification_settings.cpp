#include "engine/io/notifications.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/toggle.hpp"
#include "engine/ui/touch_area.hpp"
#include "engine/ui/widget.hpp"
#include "features/other/settings/settings_dialog.hpp"
#include "ui/widgets/ui_common_object_toggle_label.hpp"

/// One switch for all notifications and one for each kind. Every change is final, and places them anew.
class UIPageOther_NotificationSettings : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIPageOther_NotificationSettings>);

protected:
    Routine UIInit() override;
    void UIUpdate() override;
    void UIButtonClicked(UIButton&) override { Close(); }

private:
    void setAllNotificationSetting(bool wanted);
    void updatePushOptionState(bool isEnabled);
    void setNotificationSetting(const UICommonObject_ToggleLabel&);

    Handle<UIToggle> allNotificationsSettingToggle;
    Handle<UIGrid> _contentTableOptions;
    Handle<Object> toggleParent, _objLoading;
    std::vector<Handle<UICommonObject_ToggleLabel>> _pushOptionList;
    double _busyFor = 0;
};
using Dialog = UIPageOther_NotificationSettings;
COMPONENT(UIPageOther_NotificationSettings)

void Dialog::describe(Describe<Dialog> d) {
    d.field("allNotificationsSettingToggle", &Dialog::allNotificationsSettingToggle)
        .field("_contentTableOptions", &Dialog::_contentTableOptions)
        .field("toggleParent", &Dialog::toggleParent)
        .field("_objLoading", &Dialog::_objLoading);
}

Routine Dialog::UIInit() {
    constexpr const char* rowTemplate = "RES_ID_UICOMMONOBJECT_TOGGLELABEL";
    Loader().Request(rowTemplate);
    co_await Loader().LoadWait();

    for (auto& option : LocalPush::NOTIFICATION_OPTION_TYPES()) {
        auto* row =
            CreateWork(*Loader().Get(rowTemplate), *_contentTableOptions->object())->get<UICommonObject_ToggleLabel>();
        row->object()->name = option.name;
        row->setState(option.type, [this, row](auto) { setNotificationSetting(*row); });
        _pushOptionList.push_back(row);
    }
    _contentTableOptions->reposition();

    const bool wanted = AccountManager::Instance().IsEnableNotification;
    allNotificationsSettingToggle->setValue(wanted);
    allNotificationsSettingToggle->changed.subscribe(
        this, [this] { setAllNotificationSetting(allNotificationsSettingToggle->value()); });
    updatePushOptionState(wanted);
}

/// The switches give way while the server is asked; not for a moment, or they would flicker at each touch.
void Dialog::UIUpdate() {
    constexpr double aMoment = 0.3;
    _busyFor = LocalPush::Instance()->isBusy() ? _busyFor + frames().delta : 0;
    toggleParent->setActive(_busyFor < aMoment);
    _objLoading->setActive(_busyFor >= aMoment);
}

void Dialog::setAllNotificationSetting(bool wanted) {
    playSwitchSound(wanted);
    AccountManager::Instance().IsEnableNotification = wanted;
    updatePushOptionState(wanted);
    LocalPush::PushObject().setEnabled(wanted);
    LocalPush::Instance()->appointomentNotification();
}

/// Without the main switch all others are off, and stay so when it comes back.
void Dialog::updatePushOptionState(bool isEnabled) {
    for (auto& row : _pushOptionList) {
        row->get<UIWidget>()->setAlpha(isEnabled ? 1 : 0.3f);
        row->get<UITouchArea>()->setEnabled(isEnabled);
        if (isEnabled) continue;
        row->SettingToggle()->setValue(false);
        AccountManager::Instance().setNotificationOptionValue(row->OptionType(), false);
    }
}

void Dialog::setNotificationSetting(const UICommonObject_ToggleLabel& row) {
    const bool wanted = row.SettingToggle()->value();
    playSwitchSound(wanted);
    AccountManager::Instance().setNotificationOptionValue(row.OptionType(), wanted);
    LocalPush::Instance()->appointomentNotification();
}
