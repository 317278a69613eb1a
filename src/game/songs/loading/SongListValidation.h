#pragma once
// Whether a sheet of songs may be used.
#include "game/kit/utilities/Validator.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

struct SongListValidatorConfig {
    static constexpr int MinLength = 5;            // songs in a sheet, at least
    static constexpr int DataValidateLength = 10;  // how many of its first songs are checked one by one
};

class SongListLengthValidator : public Validator<ConfigSongData> {
public:
    explicit SongListLengthValidator(int minLength) : minLength_(minLength) {}

protected:
    ValidationResult DoValidate(const ConfigSongData& input) override;

private:
    int minLength_;
};

class SongItemValidator : public Validator<SongPtr> {
protected:
    ValidationResult DoValidate(const SongPtr& input) override;
};

// Checks the first songs of a sheet, each by itself.
class SongListDataValidator : public Validator<ConfigSongData> {
public:
    SongListDataValidator(Validator<SongPtr>& innerValidator, int validateLength)
        : innerValidator_(innerValidator), validateLength_(validateLength) {}

protected:
    ValidationResult DoValidate(const ConfigSongData& input) override;

private:
    Validator<SongPtr>& innerValidator_;
    int validateLength_;
};

// Puts all these checks together, and logs what failed.
class SongListValidationManager {
public:
    explicit SongListValidationManager(std::string songListUrl);
    Validator<ConfigSongData>& BuildValidator() { return length_; }
    void LogOnValidationFailed(const ValidationResult& result) const;

private:
    std::string songListUrl_;
    SongItemValidator item_;
    SongListLengthValidator length_;
    SongListDataValidator data_;
};

}  // namespace game
