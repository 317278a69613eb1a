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

    static std::string LanguageOfTexts();  // the one that is read: English while the phone's own has no texts
    void UpdateLanguage();
    DESCRIBED(LanguageDisplay, txtLanguage, imgLanguageFlag)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    LatePicture flag_;
};

}  // namespace game
