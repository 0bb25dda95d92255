#include "core/tq_manager_base.hpp"
#include <algorithm>

static std::vector<TQAnyManager*> managers; // in the order made

TQAnyManager::TQAnyManager(const std::type_info& kind) : _kind(kind) { managers.push_back(this); }
TQAnyManager::~TQAnyManager() { std::erase(managers, this); }

TQAnyManager* TQAnyManager::inScene(const std::type_info& kind) {
    auto here = std::ranges::find_if(managers, [&](TQAnyManager* m) {
        return m->_kind == kind && m->object() && m->object()->activeInTree() && !m->ended();
    });
    return here == managers.end() ? nullptr : *here;
}
