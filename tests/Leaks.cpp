// What libraries keep to the end of the process is no leak of ours: fontconfig its settings, and vorbis some kilobytes
// of a file whose headers are broken.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:vorbis_info_init\n"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
