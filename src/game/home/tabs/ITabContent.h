#pragma once
#include "game/kit/screens/NavigateData.h"

namespace game {

// What the tab host asks of the content of the discovery tab.
class IDiscoveryContent {
public:
    virtual ~IDiscoveryContent() = default;
    virtual bool Navigate(const std::vector<std::string>& paths, bool shouldSkipAnim) = 0;  // false: no such page
    virtual void PressedBackKey() = 0;  // closes what is open in it, else asks for HOME
};

// The content of any other tab that has pages of its own. It answers the request.
class INavigableContent {
public:
    virtual ~INavigableContent() = default;
    virtual void Navigate(const NavigateData& data) = 0;
};

}  // namespace game
