/*
 * Checks a sheet in two steps, first its length and then its first songs one by one. The manager
 * links the steps into a chain and hands out its head, the length check. A failure carries its
 * message and, where one song is to blame, that song, which the manager then adds to the analytics
 * event.
 */
#include "game/songs/loading/SongListValidation.h"

#include <fmt/format.h>

#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"

namespace game {

constexpr const char* EVENT_ON_FAIL_VALIDATION = "song_list_validation_failed";

ValidationResult SongListLengthValidator::DoValidate(const ConfigSongData& input) {
    if (input.count() >= minLength_) return ValidationResult::Success();
    return ValidationResult::Fail(fmt::format("Song list must contain at least {} songs.", minLength_));
}

ValidationResult SongItemValidator::DoValidate(const SongPtr& input) {
    // The song goes along as context, which is how its id and name reach the log.
    const auto fail = [&](const char* message) { return ValidationResult::Fail(message, input); };
    // This has to come first, as the checks below read from the song.
    if (!input) return fail("Song item cannot be null.");
    if (input->id < 1) return fail("Song ID must be greater than zero.");
    if (input->GetMidiUrl().empty()) return fail("Song Midi URL cannot be empty.");
    if (input->GetAudioUrl().empty()) return fail("Song audio URL cannot be empty.");
    if (input->difficulty.empty()) return fail("Song difficulty cannot be empty.");
    return ValidationResult::Success();
}

ValidationResult SongListDataValidator::DoValidate(const ConfigSongData& input) {
    // A short sheet is checked whole: of 7 songs all 7, of 30 only the first 10 when the limit is
    // 10.
    const std::size_t count = std::min(input.records.size(), static_cast<std::size_t>(validateLength_));
    for (std::size_t i = 0; i < count; ++i) {
        ValidationResult result = innerValidator_.Validate(input.records[i]);
        if (result.IsValid) continue;
        // The result is amended, not made anew, so the song in its context is kept.
        result.ErrorMessage = "Invalid song data: " + result.ErrorMessage;
        return result;
    }
    return ValidationResult::Success();
}

// data_ refers to item_, and BuildValidator gives out a reference to length_, so the manager must
// outlive every use of the validator. A copied manager would have a data_ that still refers to the
// first one's item_.
SongListValidationManager::SongListValidationManager(std::string songListUrl)
    : songListUrl_(std::move(songListUrl)),
      length_(SongListValidatorConfig::MinLength),
      data_(item_, SongListValidatorConfig::DataValidateLength) {
    length_.SetNext(data_);
    MyFireBaseAnalytic::Instance().Whitelist.insert(EVENT_ON_FAIL_VALIDATION);
}

void SongListValidationManager::LogOnValidationFailed(const ValidationResult& result) const {
    AnalyticsParameters parameters{{"url_error", songListUrl_}, {"reason", result.ErrorMessage}};
    // A sheet that is too short has no single song to name, so the event then carries only the
    // address and the reason.
    if (const auto* song = result.Context.Find<ConfigSongDataItem>()) {
        parameters.Add("song_id", song->IdToString());
        parameters.Add("song_name", song->songName);
    }
    AnalyticsHelper::LogAnalyticDic(EVENT_ON_FAIL_VALIDATION, parameters);
}

}  // namespace game
