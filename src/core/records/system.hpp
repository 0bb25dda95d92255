#pragma once
#include "core/records/record.hpp"

namespace API_system_initialize { RECORD(downloadTipsInfo,
  (Text, TEXT),
  (Text, SIGNATURE)) }
namespace API_system_initialize { RECORD(result,
  (Text, titleBackgraoundFilePath),
  (int, titlePatternDiv),
  (Text, titleBgmFilePath),
  (List<API_system_initialize::downloadTipsInfo>, downloadTipsList)) }
namespace API_system_startSubResourceDownload { RECORD(tipsData,
  (Text, TALK_TEXT),
  (int, TIPS_CODE),
  (Text, YES_BUTTON_TEXT),
  (Text, NO_BUTTON_TEXT),
  (Text, YES_ANSWER_TEXT),
  (Text, NO_ANSWER_TEXT),
  (int, WAITING_TIME_ELAPSED)) }
namespace API_system_startSubResourceDownload { RECORD(tipsInfo,
  (Text, NAVI_NAME),
  (Text, NAVI_FILE_PATH),
  (List<API_system_startSubResourceDownload::tipsData>, TALK_DATA_LIST)) }
namespace API_system_startSubResourceDownload { RECORD(result,
  (int, errorCode),
  (Ref<API_system_startSubResourceDownload::tipsInfo>, tipsInfo)) }
namespace API_system_endSubResourceDownload { RECORD(result,
  (int, errorCode)) }
