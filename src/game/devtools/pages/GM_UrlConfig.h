#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class GM_UrlItemView;

// The page that says which sheets the game loaded last, and for which country.
class GM_UrlConfig : public engine::Component {
public:
    std::vector<engine::Ref<GM_UrlItemView>> items;
    engine::Ref<engine::Label> countryCode;
    DESCRIBED(GM_UrlConfig, items, countryCode)

private:
    void OnEnabled() override;
};

}  // namespace game
