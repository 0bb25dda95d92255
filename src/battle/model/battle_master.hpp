#pragma once
#include "core/records/applidata.hpp"

/// Rows of the local tables, by their "ID"; none where there is no such row. Rows are read once and kept.
class IBattleMaster {
public:
    virtual ~IBattleMaster() = default;
    virtual Ref<applidata::SKILL_ERROR_STATUS_MST> ailment(int id) = 0;
    virtual Ref<applidata::TEST_SKILL_MASTER> skill(int id) = 0;
    virtual Ref<applidata::TEST_SKILL_EFFECT_MASTER> effect(int id) = 0;
    virtual Ref<applidata::TEST_SKILL_TARGET_MST> target(int id) = 0;
};
