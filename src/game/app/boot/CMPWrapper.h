#pragma once
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// The privacy-consent check, which analytics and advertising wait for. It passes once the player has answered the form,
// needs none, or none can be had; passing says nothing of what the answer was.
class CMPWrapper : public MonoSingleton<CMPWrapper> {
public:
    engine::Event<> OnConsentCheckPassed;  // each time it passes
    engine::Event<> OnConsentFormLoaded;   // a required form is shown

    bool ConsentCheckPassed() const { return consentCheckPassed; }
    engine::Task<> TryLoadConsentForm();
    void PassConsentCheck();
    void TrySkipConsentCheck();
    static bool isPrivacyOptionsRequired();
    engine::Task<> ShowPrivacyOptionsForm(engine::Delegate<void(bool)> callback);
    DESCRIBED(CMPWrapper)

private:
    void OnFirstFrame() override { UpdateConsentInfo(); }
    engine::Task<> UpdateConsentInfo();

    bool consentCheckPassed = false, hasForm_ = false, isAsking_ = false;
};

}  // namespace game
