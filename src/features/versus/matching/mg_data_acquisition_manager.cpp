#include "features/versus/matching/mg_data_acquisition_manager.hpp"
#include "core/records/pvp.hpp"
#include "core/tq_debug.hpp"
#include "pages/calls/app_www_manager.hpp"

using DeckInfo = MGDataAcquisitionManager::DeckInfo;

template <class R> static Task<std::optional<DeckInfo>> askOnce(APIParameters fields) {
    try {
        const auto answer = co_await AppWWWManager::Instance()->callWebAPIAsObservable<R>(fields);
        if (!answer) throw std::runtime_error("resultが空です。レスポンスが間違っている可能性があります");
        if ((*answer)->dInfo.empty())
            throw std::runtime_error("デッキ情報が空です。相手がまだ選択していない可能性があります。"
                                     "時間を置いて再リクエストしてください。");
        DeckInfo deck{(*answer)->dInfo[0]->dID};
        for (auto& unit : (*answer)->dInfo)
            deck.DeckCharaInfoList.push_back(
                {unit->cID, unit->dOrder, unit->cName, unit->cIcon, unit->setNum, unit->mainFlg == 1});
        co_return deck;
    } catch (const std::exception& e) {
        TQDebug::Log(e.what());
        co_return std::nullopt;
    }
}

template <class R> static Observable<DeckInfo> fetch(Ref<std::optional<DeckInfo>> kept, APIParameters fields) {
    return engine::stream<DeckInfo>([=](engine::Out<DeckInfo> out) -> Routine {
        while (!*kept) {
            if (auto deck = co_await askOnce<R>(fields))
                *kept = deck;
            else
                co_await seconds(5);
        }
        out(**kept);
    });
}

Observable<DeckInfo> MGDataAcquisitionManager::GetEnemyDeckAsObservable() const {
    return fetch<API_pvp_partyWait::result>(EnemyDeck, {{"b_id", BattleId}, {"unit_set_cd", SelectDeckID}});
}

Observable<DeckInfo> MGDataAcquisitionManager::GetFormationedEnemyDeckAsObservable() const {
    return fetch<API_pvp_formationWait::result>(FormationedEnemyDeck, {{"b_id", BattleId},
                                                                       {"d_order_1", DeckCharaOrder1},
                                                                       {"set_num_1", CharaPosition1},
                                                                       {"d_order_2", DeckCharaOrder2},
                                                                       {"set_num_2", CharaPosition2},
                                                                       {"d_order_3", DeckCharaOrder3},
                                                                       {"set_num_3", CharaPosition3}});
}
