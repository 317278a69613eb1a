#pragma once
#include "engine/scene/Asset.h"

namespace game {

// Which ad provider a build has, and how its files come into the project.
class BaseAdSdk : public engine::Asset {
public:
    virtual std::string TemplateName() const { return {}; }  // of the provider's object; empty: there are no ads
    virtual std::vector<std::string> ScriptingDefineSymbols() const { return {}; }
    virtual void Install() {}
    virtual void Uninstall() {}
    DESCRIBED(BaseAdSdk)
};

}  // namespace game
