#pragma once

namespace engine {
class TextField;
}  // namespace engine

namespace game {

// The id by which attribution knows this install.
class GMFCMInfo : public engine::Component {
public:
    engine::Ref<engine::TextField> appsflyerID, FCMToken;
    DESCRIBED(GMFCMInfo, appsflyerID, FCMToken)

private:
    void OnEnabled() override;
};

}  // namespace game
