/*
 * Stands in for both system dialogs: it notes the message, takes one letter off `script` as the
 * answer and closes. `queue` registers it under their names.
 */
#include "support/scripted_dialog.hpp"
#include "pages/ui_mask_dialog_sender.hpp"

COMPONENT(ScriptedDialog)

bool ScriptedDialog::OnStateIdle_OtherPageOpenCheck() {
    auto dialog = GetSenderObject<UIMaskDialogSender>();
    shown += dialog->MessageText + "|";
    if (script.empty()) return false;
    dialog->Result = script.front() == 'y';
    script.erase(0, 1);
    Close();
    return false;
}

UIMaskDialogQueue* ScriptedDialog::queue(Object& parent, TestTemplates& templates) {
    // Both are shared by all dialogs and outlive a test. Set `script` after this call, which
    // empties it.
    script.clear(), shown.clear();
    Watched::templates = &templates;
    templates.add("RES_ID_UIMaskDialog_YesNoDialog", "ScriptedDialog");
    templates.add("RES_ID_UIMaskDialog_OKDialog", "ScriptedDialog");
    Object* mask = parent.create("mask");
    mask->add<Tested<TQUIContentManager>>();
    return mask->add<UIMaskDialogQueue>();
}
