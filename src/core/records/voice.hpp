#pragma once
#include "core/records/record.hpp"

// Nothing calls these.
namespace API_voice_getUserVoiceList { RECORD(voiceInfo,
  (int, VOICE_SET_DIV),
  (int, SET_NUMBER),
  (Text, DECK_NAME),
  (Text, END_DATE),
  (int, USE_FLG)) }
namespace API_voice_getUserVoiceList { RECORD(result,
  (List<API_voice_getUserVoiceList::voiceInfo>, voiceList)) }
namespace API_voice_getUserVoice { RECORD(result,
  (int, voice_type),
  (Text, voice_data),
  (int, samples),
  (int, channels),
  (int, frequency),
  (Text, res_id)) }
namespace API_voice_setUserVoice { RECORD(result,
  (int, successFlg)) }
namespace API_voice_setVoiceChara { RECORD(result,
  (int, success_flg)) }
namespace API_voice_getUserVoiceSet { RECORD(voiceInfo,
  (int, voice_type),
  (Text, voice_data),
  (int, samples),
  (int, channels),
  (int, frequency),
  (Text, res_id)) }
namespace API_voice_getUserVoiceSet { RECORD(result,
  (List<API_voice_getUserVoiceSet::voiceInfo>, voiceInfo)) }
