#pragma once

namespace game {

// These two lead to the discovery tab.
class MenuSearchItem : public engine::Component {
public:
    void OnSearchClick() const;
    DESCRIBED(MenuSearchItem, OnSearchClick)
};

}  // namespace game
