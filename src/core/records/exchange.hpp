#pragma once
#include "core/records/record.hpp"

// Nothing calls these.
namespace API_exchange_getList { RECORD(exchangeInfo,
  (int, EXCHANGE_CODE),
  (int, ITEM_CODE),
  (Text, ITEM_NAME),
  (Text, FILE_PATH),
  (int, AMOUNT),
  (int, POINT_DIV),
  (int, COST),
  (int, LIMIT)) }
namespace API_exchange_getList { RECORD(result,
  (List<API_exchange_getList::exchangeInfo>, exchangeList)) }
namespace API_exchange_execute { RECORD(result,
  (int, successFlg),
  (int, errorCode)) }
