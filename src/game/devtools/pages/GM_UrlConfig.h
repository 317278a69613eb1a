#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
class TextField;
}  // namespace engine

namespace game {

// An address, and a key that opens it in the browser.
class GM_UrlItemView : public engine::Component {
public:
    engine::Ref<engine::Label> title;
    engine::Ref<engine::TextField> url;
    void set(const std::string& name, const std::string& address) const;
    void Open() const;
    DESCRIBED(GM_UrlItemView, title, url, Open)
};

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
