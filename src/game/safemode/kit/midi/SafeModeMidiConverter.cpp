/*
 * Copies MIDI charts byte for byte into ".bytes" files, reads them back and reports on the result.
 * A batch starts in ConvertAllMidiFilesInResources, which collects the ".mid" files below a
 * folder, passes them one by one to ConvertMidiToByteFile and hands the successes to
 * SaveConversionReport. Much of the work runs inside Guarded, which turns an exception into a log
 * entry and a fallback value. No state is kept between calls, and folder names are taken relative
 * to Assets/Resources in the working directory.
 */
#include "game/safemode/kit/midi/SafeModeMidiConverter.h"

#include <fmt/format.h>

#include <filesystem>
#include <fstream>

#include "engine/base/DateTime.h"
#include "engine/base/Log.h"
#include "engine/files/Resources.h"

namespace game::safemode {
namespace {

namespace fs = std::filesystem;
using Bytes = SafeModeMidiConverter::Bytes;

constexpr const char* kReport = "conversion_report.txt";

fs::path RootOf(const std::string& folder) { return fs::path("Assets") / "Resources" / folder; }
void Say(const std::string& text) { engine::Log("[MidiConverter] " + text); }
void Warn(const std::string& text) { engine::LogWarning("[MidiConverter] " + text); }

// Runs an operation; what it throws is logged after `problem`, and `failure` returned.
template <class T, class F>
T Guarded(const std::string& problem, T failure, F run) {
    // Calls may nest: an inner one has already swallowed its exception, so the outer one sees just
    // the fallback value and carries on.
    try {
        return run();
    } catch (const std::exception& error) { engine::LogError("[MidiConverter] " + problem + error.what()); }
    return failure;
}

Bytes ReadBytes(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error("it cannot be read");
    // A default-made iterator marks the end of the stream, so an empty file gives an empty vector,
    // not an error.
    return {std::istreambuf_iterator<char>(file), {}};
}
void WriteBytes(const fs::path& path, std::span<const std::uint8_t> bytes) {
    // A bare file name has no parent, and there is then no folder to create.
    if (path.has_parent_path()) fs::create_directories(path.parent_path());
    std::ofstream file(path, std::ios::binary);
    file.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    // Flushing here brings out a failed write while it can still be thrown; the destructor would
    // lose it. A file that could not be opened ends up here too, as its stream has already failed.
    if (!file.flush()) throw std::runtime_error("it cannot be written");
}

std::vector<fs::path> MidiFilesIn(const fs::path& folder) {
    std::vector<fs::path> files;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
        // The comparison is case-sensitive, so "a.mid" is taken and "a.MID" is not.
        if (entry.is_regular_file() && entry.path().extension() == ".mid") files.push_back(entry.path());
    }
    // Directory iteration has no fixed order; sorting makes logs and reports repeatable. The list
    // is complete before callers write or delete, so they never change a folder that is being
    // walked.
    std::ranges::sort(files);
    return files;
}
// Only the last extension is replaced: "a.b.mid" becomes "a.b.bytes".
std::string BytesName(fs::path path) { return path.replace_extension(".bytes").filename(); }

}  // namespace

// ---------------------------------------------------------------- one file
std::optional<Bytes> SafeModeMidiConverter::MidiFileToByte(const std::string& filePath) {
    return Guarded("Failed to convert MIDI file: ", std::optional<Bytes>(), [&]() -> std::optional<Bytes> {
        if (!fs::exists(filePath)) {
            engine::LogError("[MidiConverter] File not found: " + filePath);
            return {};
        }
        // The content is not checked here; callers who need a MIDI file ask IsValidMidiData.
        Bytes bytes = ReadBytes(filePath);
        Say(fmt::format("MIDI file converted to bytes. Size: {0} bytes", bytes.size()));
        return bytes;
    });
}

bool SafeModeMidiConverter::ByteToMidiFile(std::span<const std::uint8_t> midiBytes, const std::string& outputPath) {
    return Guarded("Failed to save MIDI file: ", false, [&] {
        if (midiBytes.empty()) {
            engine::LogError("[MidiConverter] MIDI bytes are null or empty");
            return false;
        }
        WriteBytes(outputPath, midiBytes);
        Say(fmt::format("MIDI file saved: {0} (Size: {1} bytes)", outputPath, midiBytes.size()));
        return true;
    });
}

bool SafeModeMidiConverter::SaveMidiToResources(std::span<const std::uint8_t> midiBytes, const std::string& songId) {
    return Guarded("Failed to save MIDI to resources: ", false, [&] {
        // For the id "x" this is Assets/Resources/SongData/x, and the fixed file name below must
        // stay in step with the path that LoadMidiFromResources reads.
        const fs::path folder = RootOf("SongData") / songId;
        fs::create_directories(folder);
        return ByteToMidiFile(midiBytes, folder / "notedata.bytes");
    });
}

std::optional<Bytes> SafeModeMidiConverter::LoadMidiFromResources(const std::string& songId) {
    return Guarded("Failed to load MIDI from resources: ", std::optional<Bytes>(), [&]() -> std::optional<Bytes> {
        const std::string path = "SongData/" + songId + "/notedata";
        // The resource name carries no extension, which is passed separately; a missing resource
        // gives an empty optional and a warning.
        const std::optional<std::string> text = engine::TheResources().Read(path, ".bytes");
        if (!text) {
            Warn("MIDI data not found in resources: " + path);
            return {};
        }
        Say(fmt::format("MIDI data loaded from resources (Size: {0} bytes)", text->size()));
        return Bytes(text->begin(), text->end());
    });
}

bool SafeModeMidiConverter::IsValidMidiData(std::span<const std::uint8_t> midiBytes) {
    constexpr std::string_view kTag = "MThd";
    // The size test comes first, as std::equal would otherwise read past the end of shorter input.
    // Only the four tag bytes are compared, so a damaged file that begins with them still passes.
    return midiBytes.size() >= kTag.size() && std::equal(kTag.begin(), kTag.end(), midiBytes.begin());
}

std::string SafeModeMidiConverter::GetMidiInfo(std::span<const std::uint8_t> midiBytes) {
    if (!IsValidMidiData(midiBytes)) return "Invalid MIDI data";
    // "True" can be a constant because invalid data has already returned above.
    return fmt::format("MIDI Data Info:\n  Size: {0} bytes\n  Valid: {1}\n", midiBytes.size(), "True");
}

bool SafeModeMidiConverter::ConvertMidiToByteFile(const std::string& midiFilePath) {
    return Guarded("Failed to convert MIDI file " + midiFilePath + ": ", false, [&] {
        if (!fs::exists(midiFilePath)) {
            Warn("File not found: " + midiFilePath);
            return false;
        }
        const Bytes bytes = ReadBytes(midiFilePath);
        // Checked before writing, so a file without the tag leaves no ".bytes" copy behind.
        if (!IsValidMidiData(bytes)) {
            Warn("Invalid MIDI file: " + midiFilePath);
            return false;
        }
        const fs::path path(midiFilePath);
        // The copy goes beside its source and replaces an earlier one of that name.
        WriteBytes(path.parent_path() / BytesName(path), bytes);
        Say(fmt::format("Converted: {0} → {1} ({2} bytes)", path.filename().string(), BytesName(path), bytes.size()));
        return true;
    });
}

// ---------------------------------------------------------------- a folder
int SafeModeMidiConverter::ConvertAllMidiFilesInResources(const std::string& resourcesFolder) {
    return Guarded("Error during batch conversion: ", 0, [&] {
        const fs::path folder = RootOf(resourcesFolder);
        if (!fs::exists(folder)) {
            Warn("Folder not found: " + folder.string());
            return 0;
        }
        const std::vector<fs::path> files = MidiFilesIn(folder);
        if (files.empty()) {
            Say("No MIDI files found in: " + folder.string());
            return 0;
        }
        Say(fmt::format("Found {0} MIDI files. Starting conversion...", files.size()));
        Paths converted;
        for (const fs::path& file : files) {
            // A failing file returns false instead of throwing, so the rest of the batch still
            // runs. The path is kept as the source's, since the report derives the new name from
            // it.
            if (ConvertMidiToByteFile(file)) converted.push_back(file);
        }
        Say(fmt::format("Conversion complete! {0}/{1} files converted successfully", converted.size(), files.size()));
        // Reached whenever files were found, so a batch with no success still writes a report with
        // a total of 0.
        SaveConversionReport(converted, folder);
        return static_cast<int>(converted.size());
    });
}

void SafeModeMidiConverter::SaveConversionReport(const Paths& convertedFiles, const std::string& resourcesPath) {
    Guarded("Failed to save conversion report: ", false, [&] {
        std::string text =
            "MIDI Conversion Report\nGenerated: " + engine::DateTime::Now().ToText("yyyy-MM-dd HH:mm:ss") +
            fmt::format("\nTotal Converted: {0}\n\nConverted Files:\n", convertedFiles.size());
        for (const fs::path file : convertedFiles) {
            // The size is read from the source, which equals the copy's because conversion changes
            // no bytes. A source that has vanished makes file_size throw, and then no report is
            // written.
            text += fmt::format("  - {0} → {1} ({2} bytes)\n", file.filename().string(), BytesName(file),
                                fs::file_size(file));
        }
        // Takes a path that already includes Assets/Resources, as the batch passes it; RootOf is
        // not applied again here.
        const fs::path report = fs::path(resourcesPath) / kReport;
        WriteBytes(report, {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()});
        Say("Conversion report saved: " + report.string());
        return true;
    });
}

SafeModeMidiConverter::Paths SafeModeMidiConverter::FindAllMidiFiles(const std::string& resourcesFolder) {
    Paths found;
    // The lambda's result is ignored; `found` is filled by reference, so a missing folder or an
    // error before the first push yields an empty list.
    Guarded("Error finding MIDI files: ", false, [&] {
        const fs::path folder = RootOf(resourcesFolder);
        if (!fs::exists(folder)) {
            Warn("Folder not found: " + folder.string());
            return false;
        }
        for (const fs::path& file : MidiFilesIn(folder)) found.push_back(file);
        Say(fmt::format("Found {0} MIDI files:", found.size()));
        for (const std::string& file : found) engine::Log("  - " + file);
        return true;
    });
    return found;
}

int SafeModeMidiConverter::DeleteAllMidiFiles(const std::string& resourcesFolder) {
    return Guarded("Error deleting MIDI files: ", 0, [&] {
        const fs::path folder = RootOf(resourcesFolder);
        if (!fs::exists(folder)) {
            Warn("Folder not found: " + folder.string());
            return 0;
        }
        int deleted = 0;
        // Sources are removed whether or not a ".bytes" copy exists, so convert first if the
        // charts are to be kept.
        for (const fs::path& file : MidiFilesIn(folder)) {
            // With an error code, remove reports a failure instead of throwing, so one locked file
            // does not stop the others from being deleted.
            std::error_code error;
            if (fs::remove(file, error)) {
                ++deleted;
                Say("Deleted: " + file.string());
            } else {
                Warn("Failed to delete " + file.string() + ": " + error.message());
            }
        }
        Say(fmt::format("Deleted {0} MIDI files", deleted));
        return deleted;
    });
}

std::string SafeModeMidiConverter::GetConversionReportContent(const std::string& resourcesFolder) {
    const fs::path report = RootOf(resourcesFolder) / kReport;
    // Problems come back as the returned text and are not logged, so a caller cannot tell them
    // from a report by type.
    try {
        if (!fs::exists(report)) return "Report not found: " + report.string();
        const Bytes bytes = ReadBytes(report);
        return {bytes.begin(), bytes.end()};
    } catch (const std::exception& error) { return std::string("Failed to read report: ") + error.what(); }
}

bool SafeModeMidiConverter::LoadConversionReport(const std::string& resourcesFolder) {
    const fs::path report = RootOf(resourcesFolder) / kReport;
    if (!fs::exists(report)) {
        Warn("Conversion report not found: " + report.string());
        return false;
    }
    Say("Conversion Report:");
    std::ifstream file(report);
    // Prints line by line, so that each line of the report becomes its own log entry.
    for (std::string line; std::getline(file, line);) engine::Log("  " + line);
    return true;
}

}  // namespace game::safemode
