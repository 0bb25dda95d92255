#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_library_getListSetting {
/// A call's `lib_div`, also for the list: the units that are always to be had, and those of some weeks only.
enum LibDiv : int { Normal = 1, Limited };
}
namespace API_library_getListSetting { RECORD(ownerInfo,
  (int, owner), // how many of them he has
  (int, discover), // nothing reads it, nor `total`
  (int, total)) }
// How a list is read that comes in pages: the next calls have `offset`, from 1, and `limit`.
namespace API_library_getListSetting { RECORD(result,
  (int, total), // units, known to him or not
  (int, getNum), // how many make a page; 0: one page has all
  (Ref<API_library_getListSetting::ownerInfo>, ownerInfo)) }
namespace API_library_getList {
/// How he knows a unit: he has met it, has it, or neither.
enum GET_DIV : int { DISCOVERY, ACQUISITION, UNDISCOVERD };
}
namespace API_library_getList { RECORD(LibInfo,
  (Ref<API_common::charaInfo>, charaInfo), // none for UNDISCOVERD: the page shows a gap
  (int, LIBRARY_NUMBER),
  (int, LIMITED_FLG), // nothing reads it
  (int, GET_DIV)) } // API_library_getList::GET_DIV
// Nothing reads it.
namespace API_library_getList { RECORD(OwnerInfo,
  (int, owner),
  (int, discover),
  (int, total)) }
namespace API_library_getList { RECORD(result,
  (List<API_library_getList::LibInfo>, LibList), // the page's
  (List<API_library_getList::LibInfo>, LimitedLibList), // nothing reads these three
  (Ref<API_library_getList::OwnerInfo>, NormalOwnerInfo),
  (Ref<API_library_getList::OwnerInfo>, LimitedOwnerInfo)) }
