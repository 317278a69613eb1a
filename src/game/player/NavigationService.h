#pragma once
#include "game/kit/actions/ANavigate.h"
#include "game/kit/bus/Message.h"
#include "game/kit/signals/Listening.h"
#include "game/kit/singletons/SingletonBase.h"

namespace game {

// Remembers where the player wants to go until the home screen is there to lead the way.
class NavigationService : public SingletonBase<NavigationService>, protected Listening {
public:
    void SetUpNavigateData(std::optional<NavigateData> data);  // in place of an earlier one

protected:
    void OnInstantiate() override;
    void OnDispose() override;

private:
    void OnSceneLoaded(const Message& message);
    std::optional<NavigateData> pending_;
};

}  // namespace game
