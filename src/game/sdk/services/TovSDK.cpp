#include "game/sdk/services/TovSDK.h"

#include "engine/base/json/Json.h"
#include "engine/files/Resources.h"
#include "engine/scene/Assets.h"
#include "engine/scene/StartUp.h"
#include "engine/scene/Template.h"
#include "game/sdk/services/TovPassport.h"

namespace game {

// An entry of the service list. Its other keys are for package tools.
struct ServiceDescriptor {
    std::string name;  // the name of its template
    bool isEnable = false;
    DESCRIBED(ServiceDescriptor, name, isEnable)
};

namespace {

// A bare list, or one under "items".
std::vector<ServiceDescriptor> ReadServiceList() {
    const std::optional<std::string> text = engine::TheResources().Read("config/tovsdk-services", ".json");
    if (!text) throw std::runtime_error("there is no list of services");
    std::map<std::string, std::vector<ServiceDescriptor>> wrapper;
    const engine::Problems problems =
        engine::ReadJson(wrapper, text->starts_with('{') ? *text : "{\"items\":" + *text + "}");
    if (!problems.empty()) throw std::runtime_error(ToText(problems));
    return wrapper["items"];
}

void StartServices() {
    TovSDK::Create();
    if (TovPassport* passport = TovSDK::GetService<TovPassport>()) passport->Init();
}
AT_LOAD(engine::AtStart(engine::StartPhase::AfterFirstScene, &StartServices));

}  // namespace

std::vector<engine::Ref<TovSDKService>>& TovSDK::Services() {
    static const engine::PerRun<std::vector<engine::Ref<TovSDKService>>> services;
    return *services;
}

engine::Event<const std::string&>& TovSDK::OnInitComplete() {
    static const engine::PerRun<engine::Event<const std::string&>> event;
    return *event;
}

void TovSDK::Create() {
    if (engine::TheWorld().FindAny<TovSDK>()) return;
    engine::Entity& host = engine::Create("TovSDK");
    engine::TheWorld().MakePersistent(host);
    host.Add<TovSDK>();
}

void TovSDK::OnCreated() {
    std::string failure;
    try {
        for (const ServiceDescriptor& descriptor : ReadServiceList()) {
            if (!descriptor.isEnable || !engine::TheResources().Find(descriptor.name, ".json")) continue;
            const auto source = engine::TheAssets().Load<engine::Template>(descriptor.name);
            if (source) Services().emplace_back(engine::Copy(*source, &Owner()).Get<TovSDKService>());
        }
    } catch (const std::exception& error) { failure = error.what(); }
    OnInitComplete()(failure);
}

}  // namespace game
