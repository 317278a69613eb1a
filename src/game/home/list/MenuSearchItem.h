#pragma once

namespace game {

// The search field above home's list. It leads to the discovery tab.
class MenuSearchItem : public engine::Component {
public:
    void OnSearchClick() const;
    DESCRIBED(MenuSearchItem, OnSearchClick)
};

}  // namespace game
