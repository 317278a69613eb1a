#include "game/home/bars/BalanceCounter.h"

#include "engine/ui/UiTweens.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/audio/AudioEffectManager.h"
#include "game/discovery/search/SongSearch.h"
#include "game/player/records/ChangedData.h"
#include "game/ui/parts/Amounts.h"

namespace game {

engine::Tween CountBalance(engine::Label& label, engine::Entity* pulsing, int from, int to, double delay) {
    if (pulsing) {
        engine::TheTweens().Kill(*pulsing, true);
        engine::PunchScale(*pulsing, engine::Vec3(0.25f), 0.35, 4);
    }
    AudioEffectManager::Instance().PlayRubyEffect();
    engine::TheTweens().Kill(label);
    return CountAmount(label, from, to, 1).SetDelay(delay);
}

void BalanceCounter::OnFirstFrame() {
    if (CurrentValue != -1) return;
    const View view = GetView();
    ShowAmount(view.label, CurrentValue = view.balance);
}

void BalanceCounter::OnChanged(const Message& message) {
    if (const auto* change = message.data.Find<ChangedData>()) Count(change->OldData, change->NewData);
}

void BalanceCounter::OnLanguageChanged(const Message&) {
    if (CurrentValue != -1) ShowAmount(GetView().label, CurrentValue);
}

void BalanceCounter::Count(int from, int to) {
    if (from == to || from < 0) return;
    const View view = GetView();
    CurrentValue = to;
    CountBalance(view.label, view.pulsing, from, to, view.delay);
}

void BalanceCounter::OpenShop(ShopItemType page) {
    SongSearch::LogSongSearch(SongSearch::Finish::close_search_bar_or_navigate_away);
    SceneManager::OpenPopup(Scenes::ShopPopup, page);
    AnalyticsHelper::LogOpenShopPopup("home");
}

}  // namespace game
