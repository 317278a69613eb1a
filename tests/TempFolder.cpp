// Each test program has a temporary folder of its own: others may run the same tests now, or have run them as another
// user.
#include <stdlib.h>
#include <unistd.h>

#include <filesystem>
#include <string>

namespace {

struct TempFolder {
    TempFolder() {
        if (!mkdtemp(path.data())) return;
        setenv("TMPDIR", path.c_str(), 1);       // std::filesystem::temp_directory_path()
        setenv("TEST_TMPDIR", path.c_str(), 1);  // testing::TempDir()
    }
    ~TempFolder() {
        std::error_code gone;
        if (getpid() == owner) std::filesystem::remove_all(path, gone);
    }
    std::string path = std::filesystem::temp_directory_path() / "noctavia-XXXXXX";
    pid_t owner = getpid();
} folder;

}  // namespace
