#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/social/SocialHelpers.h"

namespace game {

// Shows a language with its flag.
class LanguageDisplay : public engine::Component {
public:
    engine::Ref<engine::Label> txtLanguage;
    engine::Ref<engine::Image> imgLanguageFlag;
    std::string language;  // the current one when it is empty

    void UpdateLanguage();
    DESCRIBED(LanguageDisplay, txtLanguage, imgLanguageFlag)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    LatePicture flag_;
};

}  // namespace game
