#pragma once
#include "views/units/character_thumbnail_info.hpp"
#include <optional>

/// A ranked event, with its texts as the list and its own page show them.
struct DalvoraInfo {
    enum class DALVORA_TYPE_DIV { OFFICIAL_CONVENTION = 1, REGULAR_CONVENTION, FOUR_CONVENTION };

    /// What an entry takes.
    struct TicketInfo {
        std::string ItemName, ItemResID;
        int RequireCount = 0, OwnerCount = 0;
        bool HasRequireItem() const { return OwnerCount >= RequireCount; }
    };

    int DalvoraCode = 0, EventCode = 0, MapCode = 0;
    DALVORA_TYPE_DIV DalvoraTypeDiv{};
    std::string DalvoraName, FreeText, BonusFreeText, InformationText;
    std::string FrameResID, BackgroundResID, SymbolResID; ///< empty: it has no such picture
    std::string StartDate, EndDate;                       ///< either may be empty
    std::string DalvoraSkill;                             ///< its special rule

    int BaseExp = 0; ///< for a win
    bool IsRewardExpEnable = false;
    int UserRating = 0; ///< in tenths
    bool IsParticipation = false;

    /// Why the player can't enter. Empty: he can.
    std::string LockDialogText;
    bool IsLock = false; ///< it hangs in chains
    std::string RequireText, LimitText;
    std::vector<Ref<CharacterThumbnailInfo>> AvailableHeroList; ///< empty: all heroes
    std::optional<TicketInfo> RequireTicketInfo;
    bool IsShopEnable = false;

    std::string RatingText() const;
    /// Empty without dates. `between` stands where a second line may begin.
    std::string PeriodText(std::string_view between = {}) const;
    /// He lacks tickets that the shop has.
    bool SendsToShop() const { return IsShopEnable && RequireTicketInfo && !RequireTicketInfo->HasRequireItem(); }
};

struct DalvoraInfoMapper {
    static Ref<DalvoraInfo> ToDalvoraInfo(const API_pvp_getDalvoraList::dalvoraInfo&);
    static std::optional<DalvoraInfo::TicketInfo> ToTicketInfo(const Ref<API_pvp_getDalvoraList::ticketInfo>&);
};
