// What libraries keep to the end of the process is no leak of ours: fontconfig its settings, vorbis some kilobytes of a
// file whose headers are broken, and the graphics driver, which has no name once it is unloaded, some tables.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libfontconfig\nleak:vorbis_info_init\nleak:<unknown module>\n";
}
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
