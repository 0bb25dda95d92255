#pragma once
#include "core/records/record.hpp"

/// What the server says with every answer, beside its result.
namespace API_envelope { RECORD(header,
  (int, hasSystemError),
  (int, hasError),
  (Text, errorTitle),
  (Text, errorMessage),
  (int, errorCode),
  (Text, errorDetailUrl),
  (int, authFlg),
  (Text, token),
  (int, regenerateTokenFlg),
  (Text, newToken),
  (Text, time),
  (Text, latestVersion),
  (Text, minimumVersion),
  (Text, requestUrl),
  (int, trkKpi),
  (Text, baseParam),
  (Text, isMaintenance),
  (Text, DBVer)) }
