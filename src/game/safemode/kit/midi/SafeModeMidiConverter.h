#pragma once
#include <span>

#include "engine/scene/Component.h"

namespace game::safemode {

// A developer's tool: makes ".bytes" files of a project's charts, which are loaded as they are, and keeps songs' charts
// there. Nothing throws; what went wrong is in the log. Unused in the game.
class SafeModeMidiConverter final : public engine::Component {
public:
    using Bytes = std::vector<std::uint8_t>;
    using Paths = std::vector<std::string>;

    static std::optional<Bytes> MidiFileToByte(const std::string& filePath);
    static bool ByteToMidiFile(std::span<const std::uint8_t> midiBytes, const std::string& outputPath);
    static bool SaveMidiToResources(std::span<const std::uint8_t> midiBytes, const std::string& songId);
    static std::optional<Bytes> LoadMidiFromResources(const std::string& songId);
    static bool IsValidMidiData(std::span<const std::uint8_t> midiBytes);
    static std::string GetMidiInfo(std::span<const std::uint8_t> midiBytes);

    // --- of a folder in the project's resources, and those below it
    static int ConvertAllMidiFilesInResources(const std::string& resourcesFolder);
    static bool ConvertMidiToByteFile(const std::string& midiFilePath);
    static void SaveConversionReport(const Paths& convertedFiles, const std::string& resourcesPath);
    static Paths FindAllMidiFiles(const std::string& resourcesFolder);
    static int DeleteAllMidiFiles(const std::string& resourcesFolder);
    static bool LoadConversionReport(const std::string& resourcesFolder);
    static std::string GetConversionReportContent(const std::string& resourcesFolder);

    DESCRIBED(SafeModeMidiConverter)
};

}  // namespace game::safemode
