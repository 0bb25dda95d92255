#pragma once
#include "core/records/common.hpp"
#include "pages/tq_ui_content_base.hpp"

class ParsedData_ServantUniq;

/// Asks whether the hero is to reach this mastery, has the server do it, and celebrates. The formation's screen then
/// begins anew with him: his rewards may be servants.
Routine promoteHero(Handle<TQUIContentBase> page, Ref<ParsedData_ServantUniq> hero, Ref<API_common::heroLevelUpInfo>);

/// Shows what each mastery of this hero takes and gives.
Routine showMasteryRewards(Handle<TQUIContentBase> page, int heroItemCode);
