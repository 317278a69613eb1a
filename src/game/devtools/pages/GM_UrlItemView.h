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

}  // namespace game
