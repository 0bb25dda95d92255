#pragma once
#include "core/records/record.hpp"

// Nothing calls any of these.

namespace API_tournament_getList { RECORD(tournamentInfo,
  (int, TOURNAMENT_ID),
  (int, USER_ID),
  (Text, USER_NAME)) }
namespace API_tournament_getList { RECORD(result,
  (List<API_tournament_getList::tournamentInfo>, tournamentList),
  (int, errorCode)) }
namespace API_tournament_makeTournament { RECORD(result,
  (int, successFlg),
  (int, tournamentId),
  (int, errorCode)) }
namespace API_tournament_getInfo { RECORD(tournamentInfo,
  (int, STATUS),
  (int, HOST_USER_ID),
  (int, VICTORY_USER_ID),
  (Text, START_DATE)) }
namespace API_tournament_getInfo { RECORD(tournamentResult,
  (int, ITEM_NAME),
  (int, AMOUNT),
  (Text, FILE_PATH)) }
namespace API_tournament_getInfo { RECORD(userInfo,
  (int, USER_ID),
  (Text, USER_NAME),
  (int, SLOT_ID),
  (int, STAGE_ID),
  (int, STATUS),
  (Text, UPD_DATE)) }
namespace API_tournament_getInfo { RECORD(result,
  (Ref<API_tournament_getInfo::tournamentInfo>, tournamentInfo),
  (Ref<API_tournament_getInfo::tournamentResult>, tournamentResult),
  (List<API_tournament_getInfo::userInfo>, userList),
  (int, errorCode)) }
namespace API_tournament_setUserStatus { RECORD(result,
  (int, successFlg),
  (int, errorCode)) }
