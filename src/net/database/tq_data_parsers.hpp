/*
 * Describes three tables, each by a pair of classes: a row with its members, and a parser that
 * knows the database and the table. The shared base classes do the work through the row's
 * columns(): reading fills the members from a selected row, and writing turns them back into text
 * and hands that to the parser. Row and parser name each other, hence the forward declarations.
 */
#pragma once
#include "net/database/tq_db_parser_base.hpp"
#include <array>

// The library's own tables.

class TQDataParser_PartyInfo;
/// A team of the player's, by number.
class TQParsedInfo_PartyInfo : public TQParsedRow<TQParsedInfo_PartyInfo, TQDataParser_PartyInfo> {
public:
    int _id = 0;
    std::string _name;
    int _guardianid = 0, _chracter_1 = 0, _chracter_2 = 0, _chracter_3 = 0, _chracter_4 = 0, _chracter_5 = 0;

    // The one list behind reading, writing and creating the table. A member left out here is
    // neither loaded nor saved. Reading goes by name, so the order matters only for what is
    // written and created.
    static auto columns() {
        using I = TQParsedInfo_PartyInfo;
        // The array takes its type from its entries, so column() has to give the same type for int
        // and string members.
        return std::array{column<&I::_id>("ID"),
                          column<&I::_name>("NAME"),
                          column<&I::_guardianid>("GUARDIANID"),
                          column<&I::_chracter_1>("CHRACTER_1"),
                          column<&I::_chracter_2>("CHRACTER_2"),
                          column<&I::_chracter_3>("CHRACTER_3"),
                          column<&I::_chracter_4>("CHRACTER_4"),
                          column<&I::_chracter_5>("CHRACTER_5")};
    }
};
class TQDataParser_PartyInfo : public TQDBParserBase<TQDataParser_PartyInfo, TQParsedInfo_PartyInfo> {
public:
    // Must equal the registered name exactly, or GetDBInfo throws.
    std::string DBName() const override { return "userdata"; }
    std::string TableName() const override { return "PARTY_MST_TBL"; }

    /// Makes the table anew, empty.
    void CreateTabel() const;
    // Adds without replacing, and throws engine::DatabaseError while "userdata" is closed.
    void DataInsert(const TQParsedInfo_PartyInfo& row) const { row.Insert(false); }
    /// The three teams that a new player begins with.
    void newData() const;
};

class TQDataParser_RecordInfo;
/// A preference as older versions of the client kept it.
class TQParsedInfo_RecordInfo : public TQParsedRow<TQParsedInfo_RecordInfo, TQDataParser_RecordInfo> {
public:
    std::string _key, _value;

    static auto columns() {
        using I = TQParsedInfo_RecordInfo;
        return std::array{column<&I::_key>("RECORD_KEY"), column<&I::_value>("RECORD_VALUE")};
    }
};
// While the database is closed, ParseList gives an empty list; TryParseList tells that apart from
// an empty table.
class TQDataParser_RecordInfo : public TQDBParserBase<TQDataParser_RecordInfo, TQParsedInfo_RecordInfo> {
public:
    std::string DBName() const override { return "userdata"; }
    std::string TableName() const override { return "RECORD_TBL"; }
};

class TQDataParser_TalkCharaInfoData;
/// Who speaks in a talk, and where the picture of his face is cut out.
class TQParsedInfo_TalkCharaInfoData
    : public TQParsedRow<TQParsedInfo_TalkCharaInfoData, TQDataParser_TalkCharaInfoData> {
public:
    int _id = 0, _item_code = 0;
    std::string _name;
    // Reading doesn't filter by _del_flag: rows come back whatever it holds.
    int _chara_center_offset_x = 0, _emotion_image_top = 0, _emotion_image_left = 0, _del_flag = 0;

    static auto columns() {
        using I = TQParsedInfo_TalkCharaInfoData;
        return std::array{column<&I::_id>("ID"),
                          column<&I::_item_code>("ITEM_CODE"),
                          column<&I::_name>("NAME"),
                          column<&I::_chara_center_offset_x>("CHARA_CENTER_OFFSET_X"),
                          column<&I::_emotion_image_top>("EMOTION_IMAGE_TOP"),
                          column<&I::_emotion_image_left>("EMOTION_IMAGE_LEFT"),
                          column<&I::_del_flag>("DEL_FLAG")};
    }
};
class TQDataParser_TalkCharaInfoData
    : public TQDBParserBase<TQDataParser_TalkCharaInfoData, TQParsedInfo_TalkCharaInfoData> {
public:
    std::string DBName() const override { return "applidata"; }
    std::string TableName() const override { return "TALK_CHARA_INFO_MASTER"; }
};
