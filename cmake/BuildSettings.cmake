# What differs between builds: addresses of services and keys. Change one with cmake -DNAME=value.
set(PREFERENCES_KEY "RUVLAN35" CACHE STRING "Key of the stored preferences, 8 characters; another one makes old entries unreadable")
set(PREFERENCES_VECTOR "DORMAFEN" CACHE STRING "Initialisation vector of the stored preferences, 8 characters")
set(LOG_UPLOAD_ADDRESS "https://logs.merge-garden.invalid/upload_log/upload" CACHE STRING "Takes the log files of players")
set(TRANSLATION_ADDRESS "https://translate.merge-garden.invalid/" CACHE STRING "Machine translation; ends in a slash")
set(TRANSLATION_ADDRESS_CHINA "https://translate.merge-garden-cn.invalid/" CACHE STRING "The same for mainland China")

configure_file(${CMAKE_SOURCE_DIR}/src/core/build_settings.h.in ${CMAKE_BINARY_DIR}/settings/core/build_settings.h @ONLY)
