# Functions for ./play, ./check and scripts/: they show progress, install missing packages and build.
set -o pipefail
unset CDPATH  # it would lead `cd` with a relative path to other folders
# The build needs Debian's tools and headers, even if other versions come first, such as those of Anaconda. But the
# compiler always searches /usr/local for headers before /usr, so CMakePresets.json must keep this order: otherwise, the
# libraries may not match their headers.
export PATH=/usr/bin:$PATH
unset CPATH C_INCLUDE_PATH CPLUS_INCLUDE_PATH LIBRARY_PATH CMAKE_TOOLCHAIN_FILE

say() { printf '\033[1m== %s\033[0m\n' "$*"; }
fail() { printf '\033[1;31m== %s\033[0m\n' "$*" >&2; exit 1; }

# Prints the script's first comment, which is its help. Scripts begin with a cd, so "$0" may refer to the old folder.
print_help() { (cd "$OLDPWD" && sed -n '2,/^[^#]/ s/^# \{0,1\}//p' "$0") || fail "$0 can't be read"; }

# follow WHAT LOG: writes its input to the file LOG, and shows the progress of Ninja or apt in a line that is updated.
# Without a terminal, it prints one line a minute.
follow() {
    local what=$1 log=$2 line part='' left shown=$SECONDS start=$SECONDS
    [ -t 1 ] && printf '== %s' "$what"
    : >"$log"
    while IFS= read -r line; do
        printf '%s\n' "$line" >>"$log"
        if [[ $line =~ ^\[([1-9][0-9]*)/([0-9]+)\] ]]; then
            part="${BASH_REMATCH[1]} of ${BASH_REMATCH[2]}"
            left=$(((SECONDS - start) * (BASH_REMATCH[2] - BASH_REMATCH[1]) / BASH_REMATCH[1]))
        elif [[ $line =~ ^(dl|pm)status:[^:]*:([0-9]+) ]]; then
            part="${BASH_REMATCH[2]} %"
            left=$(((SECONDS - start) * (100 - BASH_REMATCH[2]) / (BASH_REMATCH[2] + 1)))
        elif [[ $line == waiting* ]]; then
            part=$line left='' start=$SECONDS
        else
            continue
        fi
        # The first steps are too few for an estimate.
        if [ $((SECONDS - start)) -lt 5 ] || [ "$part" = '0 %' ]; then left=''
        elif [ $left -lt 60 ]; then left=', less than a minute left'
        else left=", about $(((left + 30) / 60)) min left"; fi
        if [ -t 1 ]; then
            printf '\r\033[K== %s: %s%s' "$what" "$part" "$left"
        elif [ $((SECONDS - shown)) -ge 60 ]; then
            shown=$SECONDS
            printf '== %s: %s%s\n' "$what" "$part" "$left"
        fi
    done
    left=$((SECONDS - start))
    if [ -t 1 ]; then printf '\r\033[K'; fi
    if [ -t 1 ] || [ $left -gt 0 ]; then printf '== %s: %d:%02d min\n' "$what" $((left / 60)) $((left % 60)); fi
}

# run_apt COMMAND...: runs apt-get, and repeats it while another program holds its locks, as on a newly installed Debian
# in the first minutes. apt-get itself can wait for only one of its three locks.
run_apt() {
    local errors=build/apt-errors.log end=$((SECONDS + 900))
    until "$@" 2>"$errors"; do
        if ! grep -q 'Could not get lock' "$errors" || [ $SECONDS -ge $end ]; then
            cat "$errors"
            return 1
        fi
        echo 'waiting for another program to install packages'
        sleep 3
    done
}

# plan_packages LINE...: prints what apt-get would do to install these packages, given as lines of scripts/packages.txt.
plan_packages() { LC_ALL=C apt-get -s --no-install-recommends satisfy "$(IFS=, && echo "$*")" 2>&1; }

# sort_packages LINE...: sorts packages into the arrays `free` (can be installed), `rivals` (would replace installed
# packages) and `unknown` (not available for this system).
sort_packages() {
    local plan line
    free=() rivals=() unknown=()
    say "Finding out how the missing packages can be installed"
    if plan=$(plan_packages "$@") && [[ $plan != *$'\nRemv '* ]]; then  # the usual case, which takes only a second
        free=("$@")
        return
    fi
    for line in "$@"; do
        if ! plan=$(plan_packages "$line"); then
            unknown+=("$line")
        elif [[ $plan == *$'\nRemv '* ]]; then
            rivals+=("$line")
        else
            free+=("$line")
        fi
    done
}

# install_packages LIST...: installs the missing Debian packages of these files. It removes none: packages that conflict
# with installed ones, such as another version of Boost, are unpacked to build/packages, for this checkout only.
install_packages() {
    local missing free rivals unknown
    # Fails here, because CMake would print many errors, and only after the packages are installed.
    [[ $PWD != *[][\;:\"\#\|\<\>\\]* ]] ||
        fail "CMake can't build in $PWD: rename the folder, without any of [ ] ; : \" # | < > \\"
    if ! command -v dpkg-query >/dev/null || ! command -v apt-get >/dev/null; then
        advice="There is no Debian package manager here. These packages contain everything that the build needs: $(cat "$@" | grep -v '^#' | paste -sd ,)"
        return 0
    fi
    mkdir -p build/packages
    touch build/packages/list
    mapfile -t missing < <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' | awk '
        FNR == NR { if ($1 == "installed") has[$2]; next }
        /^#/ { next }
        { for (i = 1; i <= NF; ++i) if ($i in has) next; print }' - "$@" | grep -vxFf build/packages/list)
    [ ${#missing[@]} != 0 ] || return 0
    sort_packages "${missing[@]}"
    if [ "${free[*]}${unknown[*]}" ]; then install_as_root; fi
    if [ "${rivals[*]}" ]; then unpack_packages "${rivals[@]}"; fi
}

# Prints the command that installs the missing packages, except those that conflict with installed ones. Outdated
# package lists may hide conflicts, hence --no-remove.
print_command_for_root() {
    local lines=("${free[@]}" "${unknown[@]}")
    echo "apt-get update && apt-get satisfy --no-remove --no-install-recommends '$(IFS=, && echo "${lines[*]}")'"
}

# Installs the packages that `install_packages` has put into `free` and `unknown`. If that is impossible, prints the
# command to run by hand.
install_as_root() {
    local root=()
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null ||
            fail "Packages are missing and only root may install them. As root, run: $(print_command_for_root)"
        say "Installing packages needs root, because they go into the system's folders. To do it by hand: $(print_command_for_root)"
        sudo true || fail "By hand, as root: $(print_command_for_root)"
        root=(sudo)
    fi
    # apt-get closes the descriptor of its progress for the packages' scripts, so it must not be 1.
    root+=(env LC_ALL=C DEBIAN_FRONTEND=noninteractive sh -c 'exec apt-get -qq -o APT::Status-Fd=3 "$@" 3>&1' apt-get)
    # Ignores errors, because single package sources may be unavailable, such as the installation disc.
    run_apt "${root[@]}" update 2>&1 | follow "Looking for packages" build/sources.log || true
    sort_packages "${missing[@]}"
    if [ "${unknown[*]}" ]; then
        grep -a '^[EW]: ' build/apt-errors.log >&2 || true
        compgen -G '/var/lib/apt/lists/*_Packages*' >/dev/null ||
            fail "No package lists could be loaded. Is this computer online?"
        plan_packages "${unknown[@]}" | grep -a '^ .* : ' >&2 || true
        fail "This system has no package $(IFS=, && echo "${unknown[*]}"). Debian 12 and 13 have all packages that the game needs"
    fi
    [ -z "${free[*]}" ] ||
        run_apt "${root[@]}" satisfy -y --no-remove --no-install-recommends "$(IFS=, && echo "${free[*]}")" 2>&1 |
        follow "Installing packages" build/install.log ||
        { tail -n 5 build/install.log >&2; fail "Installing packages failed: see build/install.log. By hand, as root: $(print_command_for_root)"; }
}

# unpack_packages LINE...: unpacks these packages and their missing dependencies to build/packages.
unpack_packages() {
    local names
    mapfile -t names < <(plan_packages "$@" | sed -n 's/^Inst \([^ ]*\).*/\1/p')
    say "Unpacking these packages for this folder only, because they conflict with installed ones: ${names[*]}"
    (cd build/packages && apt-get -qq download "${names[@]}" && for file in *.deb; do dpkg -x "$file" . || exit; done) \
        >build/install.log 2>&1 || { tail -n 5 build/install.log >&2; fail "Fetching packages failed: see build/install.log"; }
    rm build/packages/*.deb
    printf '%s\n' "$@" >>build/packages/list
}

install_packages_for_tests() { install_packages scripts/packages.txt scripts/packages-for-tests.txt; }

gardens=${XDG_DATA_HOME:-${HOME:-}/.local/share}/merge-garden  # all gardens of the user who runs the script

# Ends the script if sudo runs it as root in the checkout of somebody else, unless root already has a garden: a player
# who has always used sudo needs it to get there. scripts/at-one-path, which needs root, is allowed as well.
refuse_sudo() {
    [ "$EUID" != 0 ] || [ "${SUDO_UID:-0}" = 0 ] || [ -O . ] || [ -O "$gardens" ] || [ "$PWD" = /tmp/checkout ] ||
        fail "Start this without sudo: otherwise your garden and build/ will belong to root. To install packages, the script calls sudo itself"
}

# can_save FOLDER: ends the script with an error message if the game can't be saved there.
can_save() {
    local reason file
    # writes a byte, because a used-up quota still allows empty files
    reason=$(mkdir -p "$1" 2>&1 && echo | tee "$1/trial" 2>&1 >/dev/null && rm -f "$1/trial" 2>&1) ||
        fail "No garden can be saved: $reason"
    # Only files of the game, because --data may name a folder with others.
    for file in "$1"/{preferences.*,*.db*,*.save*,ports,games}; do
        # in this order, because a running game may be deleting the file
        [ -w "$file" ] || [ ! -f "$file" ] || fail "No garden can be saved: $file can't be written"
    done
    [ "$(df --output=avail -k "$1" | tail -n 1)" -ge 10000 ] || fail "The disk is full: less than 10 MB are free in $1"
}

# can_build PRESET: succeeds if the build folder of this checkout is writable.
can_build() { mkdir -p "build/$1" 2>/dev/null && [ -w build ] && [ -w "build/$1" ]; }

# build PRESET [OPTIONS OF CMAKE]: builds a preset, and configures it first if it is new or if packages or presets have
# changed. Ninja notices other changes by itself. The whole output is saved in build/PRESET.log.
build() {
    local preset=$1 log=build/$1.log ninja=build/$1/build.ninja source cache fresh=
    shift
    # After moving or copying a checkout, the old configuration would still use the sources at the old path.
    source=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "build/$preset/CMakeCache.txt" 2>/dev/null) || true
    [ -z "$source" ] || [ "$source" -ef . ] || rm -rf "build/$preset/CMakeCache.txt" "build/$preset/CMakeFiles" "$ninja"
    # The lock below prevents two builds at once, as by two calls of ./play: they would damage each other's files.
    mkdir -p "build/$preset"
    if ! flock -n "build/$preset/lock" true; then
        say "Waiting until another build has ended"
        flock "build/$preset/lock" true
    fi
    # ccache refuses to compile if it can't save anything, for example because root has created some of its folders.
    cache=$(ccache -k cache_dir 2>/dev/null) && mkdir -p "$cache" 2>/dev/null &&
        [ -z "$(find -H "$cache" -maxdepth 3 -type d ! -writable -print -quit 2>/dev/null)" ] || local -x CCACHE_DISABLE=1
    # CMake keeps the paths that it has found, even if a changed preset would now lead to others.
    [ ! CMakePresets.json -nt "$ninja" ] || fresh=--fresh
    if [ "$fresh" ] || [ /var/lib/dpkg/status -nt "$ninja" ]; then
        # CI always builds everything, which takes half the time if the sources of each folder are compiled as one.
        flock "build/$preset/lock" cmake --preset "$preset" $fresh ${CI:+-D JOIN_FOLDERS=ON} >"$log" 2>&1 ||
            { tail -n 20 "$log" >&2; fail "Configuring failed: see $log${advice:+. $advice}"; }
    fi
    # `nice` gives priority to other programs, such as the game that ./check plays meanwhile.
    NINJA_STATUS='[%f/%t] ' flock "build/$preset/lock" nice cmake --build "build/$preset" "$@" 2>&1 |
        follow "${doing:-Building}" "$log" && return
    local errors='(error|Error|undefined symbol): |^ninja: error'
    # If the system kills the compiler for lack of memory, the compiler prints no error.
    if grep -qaE 'out of memory|(^|[: ])Killed$|signal 9' "$log" ||
        { grep -qaE '^FAILED: .*\.(o|pch)' "$log" && ! grep -qaE "$errors" "$log"; }; then
        fail "The compiler had too little memory. Close other programs, or run: cmake --build build/$preset -j 1 $*"
    fi
    grep -aE -m 5 -A 3 "$errors" "$log" >&2 || grep -a -m 1 -A 10 '^FAILED' "$log" >&2 || tail -n 20 "$log" >&2
    fail "The build failed: see $log${advice:+. $advice}"
}

# start_server FOLDER BUILD [OPTIONS]: starts the game server of a build, with its data in FOLDER/server, and prepares
# FOLDER/client for a game that uses it. Sets `server_PID`, and `http` to the port of the server's web pages.
start_server() {
    local data=$1 build=$2 game
    shift 2
    mkdir "$data/client"
    coproc server { exec "$build/game_server" --data "$data/server" --content content "$@"; }
    read -r _ game _ http <&"${server[0]}" || fail "The server did not start"
    echo "{\"web\": \"http://127.0.0.1:$http/\", \"gamePort\": $game}" >"$data/client/test_servers.json"
}
