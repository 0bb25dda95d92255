/*
 * Ends the running change, then calls ExecuteDispose, whenever the state becomes WAIT.
 */
#include "resources/talk/tq_talk_system_object_base.hpp"

void TQTalkSystemObjectBase::onStart() {
    _stateProperty.subscribe(this, [this](STATE now) {
        if (now != STATE::WAIT) return;
        // Comes first, so that nothing still running overwrites the final look that ExecuteDispose
        // sets.
        _change.end();
        ExecuteDispose();
    });
    DelivedSetupOnStart();
}
