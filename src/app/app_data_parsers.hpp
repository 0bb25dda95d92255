#pragma once
#include "net/database/tq_data_parsers.hpp"
#include "net/database/tq_db_parser_base.hpp"
#include <array>

// The game's own tables, in the database "applidata".

/// The parser of one of them.
template <class Parser, class Row> class AppDataParserBase : public TQDBParserBase<Parser, Row> {
public:
    std::string DBName() const override { return "applidata"; }
};

class DataParser_ErrorStatusMaster;
/// An ailment: what a unit that has it suffers, may do and is cured by. 0 stands for yes.
class ParsedInfo_ErrorStatusMaster : public TQParsedRow<ParsedInfo_ErrorStatusMaster, DataParser_ErrorStatusMaster> {
public:
    int _id = 0;
    std::string _name, _detail;
    int _end_timing_div = 0, _suffer_damage = 0, _suffer_guardian = 0, _suffer_crossfire = 0, _enable_attack = 0,
        _enable_crossfire = 0, _move = 0, _move_forced = 0, _move_exchange = 0, _cure_damage = 0, _cure_move = 0,
        _del_flag = 0;

    static auto columns() {
        using I = ParsedInfo_ErrorStatusMaster;
        return std::array{column<&I::_id>("ID"),
                          column<&I::_name>("NAME"),
                          column<&I::_detail>("DETAIL"),
                          column<&I::_end_timing_div>("END_TIMING_DIV"),
                          column<&I::_suffer_damage>("SUFFER_DAMAGE"),
                          column<&I::_suffer_guardian>("SUFFER_GUARDIAN"),
                          column<&I::_suffer_crossfire>("SUFFER_CROSSFIRE"),
                          column<&I::_enable_attack>("ENABLE_ATTACK"),
                          column<&I::_enable_crossfire>("ENABLE_CROSSFIRE"),
                          column<&I::_move>("MOVE"),
                          column<&I::_move_forced>("MOVE_FORCED"),
                          column<&I::_move_exchange>("MOVE_EXCHANGE"),
                          column<&I::_cure_damage>("CURE_DAMAGE"),
                          column<&I::_cure_move>("CURE_MOVE"),
                          column<&I::_del_flag>("DEL_FLAG")};
    }
};
class DataParser_ErrorStatusMaster
    : public AppDataParserBase<DataParser_ErrorStatusMaster, ParsedInfo_ErrorStatusMaster> {
public:
    std::string TableName() const override { return "SKILL_ERROR_STATUS_MST"; }
};

class DataParser_TestSkillMaster;
/// A skill, with the ids of its target rule and its effects; 0 is none.
class ParsedInfo_TestSkillMaster : public TQParsedRow<ParsedInfo_TestSkillMaster, DataParser_TestSkillMaster> {
public:
    int _id = 0;
    std::string _skill_name, _skill_detail;
    int _skill_div = 0, _charge_count = 0, _timing_div = 0, _target_code = 0, _start_count = 0;
    std::array<int, 5> _skill_effect{};
    int _del_flag = 0;

    static auto columns() {
        using I = ParsedInfo_TestSkillMaster;
        return std::array{column<&I::_id>("ID"),
                          column<&I::_skill_name>("SKILL_NAME"),
                          column<&I::_skill_detail>("SKILL_DETAIL"),
                          column<&I::_skill_div>("SKILL_DIV"),
                          column<&I::_charge_count>("CHARGE_COUNT"),
                          column<&I::_timing_div>("TIMING_DIV"),
                          column<&I::_target_code>("TARGET_CODE"),
                          column<&I::_start_count>("START_COUNT"),
                          column<&I::_skill_effect, 0>("SKILL_EFFECT_0"),
                          column<&I::_skill_effect, 1>("SKILL_EFFECT_1"),
                          column<&I::_skill_effect, 2>("SKILL_EFFECT_2"),
                          column<&I::_skill_effect, 3>("SKILL_EFFECT_3"),
                          column<&I::_skill_effect, 4>("SKILL_EFFECT_4"),
                          column<&I::_del_flag>("DEL_FLAG")};
    }
};
class DataParser_TestSkillMaster : public AppDataParserBase<DataParser_TestSkillMaster, ParsedInfo_TestSkillMaster> {
public:
    std::string TableName() const override { return "TEST_SKILL_MASTER"; }
};

class DataParser_TestSkillEffectMaster;
/// An effect of a skill.
class ParsedInfo_TestSkillEffectMaster
    : public TQParsedRow<ParsedInfo_TestSkillEffectMaster, DataParser_TestSkillEffectMaster> {
public:
    int _id = 0;
    std::string _detail;
    int _test_code = 0, _end_timing_div = 0, _end_count = 0, _skill_target_code = 0, _skill_effect_div = 0,
        _reference_target_code = 0, _add_damage = 0, _damage_ratio = 0, _hit_count = 0;
    std::array<int, 5> _param{};
    int _del_flag = 0;

    static auto columns() {
        using I = ParsedInfo_TestSkillEffectMaster;
        return std::array{column<&I::_id>("ID"),
                          column<&I::_detail>("DETAIL"),
                          column<&I::_test_code>("TEST_CODE"),
                          column<&I::_end_timing_div>("END_TIMING_DIV"),
                          column<&I::_end_count>("END_COUNT"),
                          column<&I::_skill_target_code>("SKILL_TARGET_CODE"),
                          column<&I::_skill_effect_div>("SKILL_EFFECT_DIV"),
                          column<&I::_reference_target_code>("REFERENCE_TARGET_CODE"),
                          column<&I::_add_damage>("ADD_DAMAGE"),
                          column<&I::_damage_ratio>("DAMAGE_RATIO"),
                          column<&I::_hit_count>("HIT_COUNT"),
                          column<&I::_param, 0>("PARAM_0"),
                          column<&I::_param, 1>("PARAM_1"),
                          column<&I::_param, 2>("PARAM_2"),
                          column<&I::_param, 3>("PARAM_3"),
                          column<&I::_param, 4>("PARAM_4"),
                          column<&I::_del_flag>("DEL_FLAG")};
    }
};
class DataParser_TestSkillEffectMaster
    : public AppDataParserBase<DataParser_TestSkillEffectMaster, ParsedInfo_TestSkillEffectMaster> {
public:
    std::string TableName() const override { return "TEST_SKILL_EFFECT_MASTER"; }
};

class DataParser_TestTargetMaster;
/// A rule for who is met.
class ParsedInfo_TestTargetMaster : public TQParsedRow<ParsedInfo_TestTargetMaster, DataParser_TestTargetMaster> {
public:
    int _id = 0;
    std::string _detail;
    int _test_code = 0, _target_div = 0, _target_count = 0, _target_area_div = 0, _sort_div = 0,
        _unit_type_group_code = 0, _extention_value = 0, _del_flag = 0;

    static auto columns() {
        using I = ParsedInfo_TestTargetMaster;
        return std::array{column<&I::_id>("ID"),
                          column<&I::_detail>("DETAIL"),
                          column<&I::_test_code>("TEST_CODE"),
                          column<&I::_target_div>("TARGET_DIV"),
                          column<&I::_target_count>("TARGET_COUNT"),
                          column<&I::_target_area_div>("TARGET_AREA_DIV"),
                          column<&I::_sort_div>("SORT_DIV"),
                          column<&I::_unit_type_group_code>("UNIT_TYPE_GROUP_CODE"),
                          column<&I::_extention_value>("EXTENTION_VALUE"),
                          column<&I::_del_flag>("DEL_FLAG")};
    }
};
class DataParser_TestTargetMaster : public AppDataParserBase<DataParser_TestTargetMaster, ParsedInfo_TestTargetMaster> {
public:
    std::string TableName() const override { return "TEST_SKILL_TARGET_MST"; }
};

class DataParser_TestTypeGroupMaster;
/// A group of unit types.
class ParsedInfo_TestTypeGroupMaster
    : public TQParsedRow<ParsedInfo_TestTypeGroupMaster, DataParser_TestTypeGroupMaster> {
public:
    int _id = 0;
    std::string _detail;
    int _unit_type_code = 0, _del_flag = 0;

    static auto columns() {
        using I = ParsedInfo_TestTypeGroupMaster;
        return std::array{column<&I::_id>("ID"), column<&I::_detail>("DETAIL"),
                          column<&I::_unit_type_code>("UNIT_TYPE_CODE"), column<&I::_del_flag>("DEL_FLAG")};
    }
};
class DataParser_TestTypeGroupMaster
    : public AppDataParserBase<DataParser_TestTypeGroupMaster, ParsedInfo_TestTypeGroupMaster> {
public:
    std::string TableName() const override { return "TEST_UNIT_TYPE_GROUP_MST"; }
};

/// Who speaks in talks: the library reads that table.
using ParsedInfo_TalkCharaInfoMaster = TQParsedInfo_TalkCharaInfoData;
using DataParser_TalkCharaInfoMaster = TQDataParser_TalkCharaInfoData;
