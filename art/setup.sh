# Shared by ./play and ./check: finds what a machine lacks, installs it where that is possible, and says so where it is not.

as_root() { if [[ $(id -u) -eq 0 ]]; then "$@"; else sudo "$@"; fi; }

install_packages() {
    if ! command -v apt-get >/dev/null; then
        echo "Please install these with your package manager: $*"
        return 1
    fi
    echo "Installing: $*"
    as_root apt-get update -qq && as_root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq "$@" >/dev/null
}

need_dotnet() {
    if command -v dotnet >/dev/null && dotnet --list-sdks | grep -q '^1[0-9]\.'; then return; fi
    install_packages dotnet-sdk-10.0 || {
        echo "Drayline needs the .NET SDK 10 or newer: https://dotnet.microsoft.com/download"
        exit 1
    }
}

need_screen_tools() {
    [[ $(uname) == Linux ]] || return 0
    local missing=()
    command -v Xvfb >/dev/null || missing+=(xvfb)
    command -v openbox >/dev/null || missing+=(openbox)
    command -v xdotool >/dev/null || missing+=(xdotool)
    ldconfig -p | grep -q libGL.so.1 || missing+=(libgl1 libgl1-mesa-dri)
    [[ ${#missing[@]} -eq 0 ]] || install_packages "${missing[@]}"
}

# Runs a command on a virtual screen of its own, with a window manager, and closes both afterwards.
with_screen() {
    local fd number screen wm status
    exec {fd}<> <(:)
    Xvfb -displayfd "$fd" -screen 0 1280x720x24 +extension GLX -nolisten tcp >/dev/null 2>&1 &
    screen=$!
    read -r -t 20 -u "$fd" number || { echo "The virtual screen did not start."; return 1; }
    DISPLAY=":$number" openbox >/dev/null 2>&1 &
    wm=$!
    DISPLAY=":$number" "$@"
    status=$?
    kill "$wm" "$screen" 2>/dev/null
    exec {fd}>&-
    return $status
}
