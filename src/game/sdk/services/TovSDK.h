#pragma once
#include "engine/scene/Component.h"

namespace game {

// A long-lived service of the in-house SDK.
class TovSDKService : public engine::Component {
public:
    bool IsInitialized = false;
    engine::Event<const std::string&> OnInitComplete;  // with the failure; empty on success
    DESCRIBED(TovSDKService)
};

// The host of those services. When the first scene has loaded it makes those that resources/config/tovsdk-services.json
// enables, each from its template.
//
//     if (TovPassport* passport = TovSDK::GetService<TovPassport>()) passport->LoginWithApple(token);
class TovSDK : public engine::Component {
public:
    static void Create();                                        // once a run
    static engine::Event<const std::string&>& OnInitComplete();  // with the failure; empty on success

    template <class T>
    static T* GetService() {  // null when there is none
        for (const engine::Ref<TovSDKService>& service : Services()) {
            if (T* found = dynamic_cast<T*>(service.Get())) return found;
        }
        return nullptr;
    }

    DESCRIBED(TovSDK)

private:
    void OnCreated() override;
    static std::vector<engine::Ref<TovSDKService>>& Services();
};

}  // namespace game
