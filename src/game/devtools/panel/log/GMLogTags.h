#pragma once
#include "engine/scene/Entity.h"

namespace game {

// The page on which developers choose the tags whose lines are printed.
class GMLogTags : public engine::Component {
public:
    engine::Ref<engine::Entity> row;             // a switch with its name
    engine::Ref<engine::Entity> TagHashContent;  // holds them
    void OnSaveConfigTagHashButtonClick() const;
    DESCRIBED(GMLogTags, row, TagHashContent, OnSaveConfigTagHashButtonClick)

private:
    void OnFirstFrame() override;
    void OnTagToggled(const std::string& tag, bool isOn);
    std::vector<std::string> _configTagHash;
};

}  // namespace game
