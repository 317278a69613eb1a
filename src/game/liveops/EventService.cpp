#include "game/liveops/EventService.h"

#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/player/GlobalService.h"

namespace game {

EventName EventService::GetEventName() {
    return GlobalService::Instance().IsLavaQuestMode() ? EventName::LavaQuest : EventName::Empty;
}

engine::Task<engine::Ref<engine::Template>> EventService::LoadRevivePopupAsync(EventName name,
                                                                               engine::CancelToken token) {
    if (name == EventName::Empty) co_return nullptr;
    const std::string event = engine::TypeFor<EventName>::Get().Name(static_cast<int>(name));
    co_return co_await engine::TheAssets().LoadLater<engine::Template>("templates/events/" + event + "RevivePoup",
                                                                       token);
}

}  // namespace game
