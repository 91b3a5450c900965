# What differs between builds: addresses of services and keys. Change one with cmake -DNAME=value.
set(DES_KEY "RUVLAN35" CACHE STRING "Key of the stored preferences, 8 characters; another one makes old entries unreadable")
set(DES_IV "DORMAFEN" CACHE STRING "Initialisation vector of the stored preferences, 8 characters")
set(BLOWFISH_KEY "GARDENKEY" CACHE STRING "Key of the Blowfish cipher, 9 characters; unused")
set(BLOWFISH_VECTOR "GARDENIV" CACHE STRING "Initialisation vector of the Blowfish cipher, 8 characters; unused")
set(LOG_UPLOAD_ADDRESS "https://logs.merge-garden.invalid/upload_log/upload" CACHE STRING "Takes the log files of players")
set(TRANSLATION_ADDRESS "https://translate.merge-garden.{0}/" CACHE STRING "Machine translation; {0} is the domain")
set(TRANSLATION_DOMAIN "invalid" CACHE STRING "Domain of the machine translation")
set(TRANSLATION_DOMAIN_CHINA "cn.invalid" CACHE STRING "The same for mainland China")
# Servers in this order: test, production, the developers' network, two developers' own.
set(GAME_SERVERS "127.0.0.1 game.merge-garden.invalid game.local dev1.local dev2.local" CACHE STRING "Game servers")
set(WEB_SERVERS "http://127.0.0.1:8080/ https://web.merge-garden.invalid/ https://web.local:8443/ https://dev1.local:8443/ https://dev2.local:8443/" CACHE STRING "Web services")
set(ASSET_SERVERS "http://127.0.0.1:8080/vrund/ http://dev1.local/vrund/ http://dev2.local/vrund/" CACHE STRING "Resource servers of debug builds: test and two developers'")
set(SUPPORT_CONTACT "support@merge-garden.invalid" CACHE STRING "Whom players write to when something is broken")
set(FILING_PAGE "https://beian.miit.gov.cn/" CACHE STRING "Public page of the national registry of websites")

configure_file(${CMAKE_SOURCE_DIR}/src/core/build_settings.h.in ${CMAKE_BINARY_DIR}/settings/core/build_settings.h @ONLY)
