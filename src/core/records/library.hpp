#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_library_getListSetting {
/// A call's `lib_div`, also for the list: the units that are always to be had, and those of some weeks only.
enum LibDiv { Normal = 1, Limited };
}
namespace API_library_getListSetting { RECORD(ownerInfo,
  (int, owner),
  (int, discover),
  (int, total)) }
namespace API_library_getListSetting { RECORD(result,
  (int, total),
  (int, getNum),
  (Ref<API_library_getListSetting::ownerInfo>, ownerInfo)) }
namespace API_library_getList {
/// How he knows a unit: he has met it, has it, or neither.
enum GET_DIV : int { DISCOVERY, ACQUISITION, UNDISCOVERD };
}
namespace API_library_getList { RECORD(LibInfo,
  (Ref<API_common::charaInfo>, charaInfo),
  (int, LIBRARY_NUMBER),
  (int, LIMITED_FLG),
  (int, GET_DIV)) }
namespace API_library_getList { RECORD(OwnerInfo,
  (int, owner),
  (int, discover),
  (int, total)) }
namespace API_library_getList { RECORD(result,
  (List<API_library_getList::LibInfo>, LibList),
  (List<API_library_getList::LibInfo>, LimitedLibList),
  (Ref<API_library_getList::OwnerInfo>, NormalOwnerInfo),
  (Ref<API_library_getList::OwnerInfo>, LimitedOwnerInfo)) }
