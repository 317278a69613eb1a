/*
 * Plays a consent server and its form. Update and LoadForm both ask the server, and the first
 * success makes the status known; ShowForm then stores an answer in the preferences, which turns
 * Required into Obtained.
 */
#include "platform/consent/ConsentKit.h"

#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "engine/host/Journal.h"

namespace platform {
namespace {

constexpr const char* kAnswer = "consent.answer";

engine::PerRun<bool> isUpdated;

engine::Task<ConsentKit::Outcome> AskServer() {
    co_await engine::NextFrame();
    // Read after the wait, so the network's state in the later frame decides. A failure leaves an
    // earlier success standing.
    if (engine::TheDevice().network == engine::Network::None) {
        co_return ConsentKit::Error{ConsentKit::kNoNetwork, "The server cannot be reached"};
    }
    *isUpdated = true;
    co_return std::nullopt;
}

}  // namespace

engine::Task<ConsentKit::Outcome> ConsentKit::Update() { return AskServer(); }
engine::Task<ConsentKit::Outcome> ConsentKit::LoadForm() { return AskServer(); }

ConsentKit::Status ConsentKit::GetStatus() {
    if (!*isUpdated) return Status::Unknown;
    if (engine::TheDevice().consent == engine::Consent::NotRequired) return Status::NotRequired;
    // Only the presence of an answer matters here: a refusal counts as Obtained just as an
    // agreement does.
    return engine::ThePreferences().Has(kAnswer) ? Status::Obtained : Status::Required;
}

bool ConsentKit::IsFormAvailable() { return GetStatus() == Status::Required || GetStatus() == Status::Obtained; }

engine::Task<ConsentKit::Outcome> ConsentKit::ShowForm() {
    co_await engine::NextFrame();
    const std::string answer = engine::KeyToText(engine::TheDevice().consent);
    engine::TheJournal().Note("consent", "form " + answer);
    engine::ThePreferences().SetText(kAnswer, answer);
    engine::ThePreferences().Save();
    co_return std::nullopt;
}

}  // namespace platform
