/*
 * Asks the platform's consent kit whether the player must answer a privacy form, shows it if so,
 * and tells listeners when the game may go on. The first frame brings the kit's information up to
 * date, which may settle the check at once; otherwise TryLoadConsentForm has to be called. The
 * ways to pass meet in PassConsentCheck, which sets the flag and raises the event.
 */
#include "game/app/boot/CMPWrapper.h"

#include "game/kit/logging/LogV2.h"
#include "platform/consent/ConsentKit.h"

namespace game {
namespace {

using platform::ConsentKit;
using Status = ConsentKit::Status;

void Say(const std::string& text) { LogV2::Log("[CMP] " + text); }

bool Failed(const ConsentKit::Outcome& error) {
    if (error) LogV2::LogWarning("[CMP] " + error->message + ". Code: " + std::to_string(error->code));
    return error.has_value();
}

}  // namespace

engine::Task<> CMPWrapper::UpdateConsentInfo() {
    Say("Updating consent info...");
    const ConsentKit::Outcome error = co_await ConsentKit::Update();
    if (Failed(error)) {
        // Without a network or a usable setup no form can be had, so the check passes. Other
        // errors leave it open for TryLoadConsentForm.
        if (error->code == ConsentKit::kNoNetwork || error->code == ConsentKit::kMisconfigured) PassConsentCheck();
    } else if (ConsentKit::IsFormAvailable()) {
        if (ConsentKit::GetStatus() == Status::Obtained) PassConsentCheck();
        Say(std::string("Consent form available, consent ") + (consentCheckPassed ? "" : "not ") + "obtained");
    } else if (ConsentKit::GetStatus() == Status::NotRequired) {
        PassConsentCheck();
        Say("Consent form not required");
    }
}

engine::Task<> CMPWrapper::TryLoadConsentForm() {
    if (consentCheckPassed) {
        // Passing again raises the event again, for listeners that came after the first time.
        PassConsentCheck();
        co_return Say("Consent check either completed or not required");
    }
    if (std::exchange(isAsking_, true)) co_return;  // the start and the attribution may both ask
    Say("Loading consent form...");
    const bool isLoaded = !Failed(co_await ConsentKit::LoadForm());
    if (isLoaded) Say("Consent form loaded");
    // Set before the branches, so a form that loaded but could not be shown is not skipped below.
    hasForm_ |= isLoaded;

    if (!isLoaded) {
        TrySkipConsentCheck();
    } else if (ConsentKit::GetStatus() == Status::Required) {
        // The form is started first and awaited last, so listeners hear of it while the player
        // still has it open.
        const engine::Task<ConsentKit::Outcome> dismissal = ConsentKit::ShowForm();
        OnConsentFormLoaded();
        Say("Consent form required, showing form");
        if (Failed(co_await dismissal)) {
            TrySkipConsentCheck();
        } else {
            PassConsentCheck();
            Say("Consent check passed. Status: " + engine::KeyToText(ConsentKit::GetStatus()));
        }
    } else if (ConsentKit::GetStatus() != Status::Unknown) {
        PassConsentCheck();
        Say("Consent form either completed or not required");
    }
    isAsking_ = false;
}

void CMPWrapper::TrySkipConsentCheck() {
    Say("Trying to skip consent check...");
    if (consentCheckPassed || hasForm_) return;
    PassConsentCheck();
    Say("Consent check skipped");
}

void CMPWrapper::PassConsentCheck() {
    engine::TheClock().scale = 1;
    // The flag is set before the event, so listeners that ask find the check passed.
    consentCheckPassed = true;
    Say("Setting time scale to 1 as consent check has been passed.");
    OnConsentCheckPassed();
}

bool CMPWrapper::isPrivacyOptionsRequired() { return ConsentKit::GetStatus() == Status::Required; }

engine::Task<> CMPWrapper::ShowPrivacyOptionsForm(engine::Delegate<void(bool)> callback) {
    LogV2::Log("Showing privacy options form.");
    if (const ConsentKit::Outcome error = co_await ConsentKit::LoadForm()) {
        co_return LogV2::Log("Error showing privacy options form with error: " + error->message);
    }
    const engine::Task<ConsentKit::Outcome> dismissal = ConsentKit::ShowForm();
    // Called when the form has been started, not when it is answered; if loading fails, it is not
    // called at all.
    if (callback) callback(true);
    Failed(co_await dismissal);
}

}  // namespace game
