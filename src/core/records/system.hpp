#pragma once
#include "core/records/record.hpp"

namespace API_system_initialize { RECORD(downloadTipsInfo,
  (Text, TEXT),
  (Text, SIGNATURE)) } // who says it
// How the title looks.
namespace API_system_initialize { RECORD(result,
  (Text, titleBackgraoundFilePath), // IX_rep; "": the movie's own
  (int, titlePatternDiv), // N: the title's movie has labels title_N and LoadFin_N
  (Text, titleBgmFilePath), // X itself; "": no music
  (List<API_system_initialize::downloadTipsInfo>, downloadTipsList)) } // shown while data is loaded
// What the guide says during the first download. With any text for its buttons or answers it is a question.
namespace API_system_startSubResourceDownload { RECORD(tipsData,
  (Text, TALK_TEXT),
  (int, TIPS_CODE), // names the question in the answers
  (Text, YES_BUTTON_TEXT),
  (Text, NO_BUTTON_TEXT),
  (Text, YES_ANSWER_TEXT),
  (Text, NO_ANSWER_TEXT),
  (int, WAITING_TIME_ELAPSED)) } // seconds until the next line; 0: it is the last
namespace API_system_startSubResourceDownload { RECORD(tipsInfo,
  (Text, NAVI_NAME),
  (Text, NAVI_FILE_PATH), // IX_talk
  (List<API_system_startSubResourceDownload::tipsData>, TALK_DATA_LIST)) }
namespace API_system_startSubResourceDownload { RECORD(result,
  (int, errorCode),
  (Ref<API_system_startSubResourceDownload::tipsInfo>, tipsInfo)) }
namespace API_system_endSubResourceDownload {
/// What he has answered to a question.
enum ANSWER : int { NO = 1, YES };
}
// The call's `answers` are {"TIPS_CODE": ANSWER}.
namespace API_system_endSubResourceDownload { RECORD(result,
  (int, errorCode)) }
