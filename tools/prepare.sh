# Sourced by the scripts that build or run the game: brings what the machine lacks. On Debian and Ubuntu it is
# installed; elsewhere its absence is said, because the names of the packages differ.

say() { echo "$*" >&2; }

as_root() { if [ "$(id -u)" = 0 ]; then "$@"; elif command -v sudo >/dev/null; then sudo "$@"; else say "This needs root: $*"; return 1; fi; }

# install PACKAGE... ; a package may have several names, joined by |: the first that exists is taken.
install_packages() {
    local wanted name found packages=()
    as_root apt-get update -qq || say "The package lists can't be refreshed; trying with the old ones."
    for wanted in "$@"; do
        found=
        for name in ${wanted//|/ }; do
            if apt-cache show "$name" >/dev/null 2>&1; then found=$name; break; fi
        done
        [ -n "$found" ] || { say "No package is called ${wanted//|/ or }."; return 1; }
        packages+=("$found")
    done
    say "Installing ${packages[*]}"
    as_root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${packages[@]}" >&2
}

# Reads to the end: a list that is cut off counts as failed under pipefail, and the library as missing.
has_library() { /sbin/ldconfig -p 2>/dev/null | grep "$1" >/dev/null; }

# need REASON LIBRARY:PACKAGE... installs the packages of those libraries that are missing.
need() {
    local reason=$1 entry missing=() files=()
    shift
    [ "$(uname)" = Linux ] || return 0
    for entry in "$@"; do
        has_library "${entry%%:*}" || { files+=("${entry%%:*}"); missing+=("${entry#*:}"); }
    done
    [ ${#missing[@]} -gt 0 ] || return 0
    say "$reason needs system libraries that are missing: ${files[*]}"
    if command -v apt-get >/dev/null; then install_packages "${missing[@]}"; else say "Install them with your system's package manager."; fi
}

prepare_libraries() {
    need "The window" \
        libGL.so.1:libgl1 libX11.so.6:libx11-6 libXrandr.so.2:libxrandr2 libXinerama.so.1:libxinerama1 \
        libXcursor.so.1:libxcursor1 libXi.so.6:libxi6 'libasound.so.2:libasound2t64|libasound2' ||
        say "They could not be installed; the game runs without a window only (--headless)."
}

prepare_dotnet() {
    # The SDK itself runs without the large library for languages.
    export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1 DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1
    [ -n "${DOTNET_ROOT:-}" ] && PATH="$PATH:$DOTNET_ROOT"
    PATH="$PATH:$HOME/.dotnet:/usr/share/dotnet:/usr/lib/dotnet"
    need ".NET" libstdc++.so.6:libstdc++6 'libssl.so.3:libssl3t64|libssl3' || true
    if [ "$(uname)" = Linux ] && [ ! -e /etc/ssl/certs ] && command -v apt-get >/dev/null; then install_packages ca-certificates || true; fi
    if command -v dotnet >/dev/null && dotnet --list-sdks | grep '^10\.' >/dev/null; then return 0; fi
    say "The .NET 10 SDK is missing."
    if command -v apt-get >/dev/null && install_packages dotnet-sdk-10.0; then return 0; fi
    say "Get it from https://dotnet.microsoft.com/download/dotnet/10.0 and start again."
    exit 2
}
