#pragma once
#include "core/records/record.hpp"

/// What the server says with every answer, beside its result.
namespace API_envelope { RECORD(header,
  (int, hasSystemError), // 1 ends the game, with the title and the message
  (int, hasError), // 1: the call has failed, and he may try again
  (Text, errorTitle), // what he reads when the game ends
  (Text, errorMessage),
  (int, errorCode), // any but 0: the call has failed; some end the game: see api_error_code.hpp
  (Text, errorDetailUrl), // opened by a button beside them; "": none
  (int, authFlg), // 0 ends the game: the server doesn't know him
  (Text, token), // nothing reads it, nor regenerateTokenFlg
  (int, regenerateTokenFlg),
  (Text, newToken), // the client sends it as `token` from now on
  (Text, time), // nothing but a debugging log reads it, nor the next four
  (Text, latestVersion),
  (Text, minimumVersion),
  (Text, requestUrl),
  (int, trkKpi),
  (Text, baseParam), // a JSON object as a text: CurrentGem, CompensationGem, CurrentVm, CurrentLibraryCount, EnablePurchaseFlg
  (Text, isMaintenance), // "1" ends the game, with the title and the message
  (Text, DBVer)) } // the newest data: whom a restart brings others than he has is asked to; "": nobody is
