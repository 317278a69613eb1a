#pragma once
#include "engine/scene/Asset.h"

namespace game {

// Which ad provider a build has, and how its files come into the project.
class BaseAdSdk : public engine::Asset {
public:
    // The template of the provider's object; empty when there are no ads.
    virtual std::string TemplateName() const { return {}; }
    virtual std::vector<std::string> ScriptingDefineSymbols() const { return {}; }
    virtual void Install() {}
    virtual void Uninstall() {}
    DESCRIBED(BaseAdSdk)
};

}  // namespace game
