# Shared by ./play and ./check: progress lines, missing packages, building.

say() { printf '\033[1m== %s\033[0m\n' "$*"; }
fail() { printf '\033[1;31m== %s\033[0m\n' "$*" >&2; exit 1; }

# Installs the Debian packages that are missing; names the command to run by hand where that can't be done.
install_packages() {
    local wanted missing by_hand root=()
    wanted=$(grep -v '^#' scripts/packages.txt)
    command -v dpkg-query >/dev/null && command -v apt-get >/dev/null ||
        fail "No Debian package manager here. Install the equivalents of: $(echo $wanted)"
    missing=$(comm -23 <(sort <<<"$wanted") <(dpkg-query -W -f '${Package} ${Status}\n' | awk '/ installed$/ {print $1}' | sort))
    [ -z "$missing" ] && return
    by_hand="apt-get install --no-install-recommends $(echo $missing)"
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || fail "Packages are missing and only root may install them. As root, run: $by_hand"
        say "Installing packages needs root, because they go into the system's folders: $(echo $missing)"
        root=(sudo)
    else
        say "Installing packages: $(echo $missing)"
    fi
    # shellcheck disable=SC2086
    { "${root[@]}" apt-get update -qq && DEBIAN_FRONTEND=noninteractive "${root[@]}" apt-get install -y -qq \
        --no-install-recommends $missing; } >build/install.log 2>&1 ||
        { tail -n 5 build/install.log >&2; fail "Installing packages failed. By hand, as root: $by_hand"; }
}

# Configures a preset once and builds it; Ninja finds out by itself what changed.
build() {
    local preset=$1
    shift
    [ -f "build/$preset/build.ninja" ] || cmake --preset "$preset" >build/configure.log 2>&1 ||
        { tail -n 20 build/configure.log >&2; fail "Configuring failed"; }
    cmake --build "build/$preset" "$@" || fail "The build failed"
}
